/*
 * Draws two battle icons as vector graphics, one with crossed swords and one with a disc in two
 * colours. Both are laid out on a grid of 64 by 64 units, which the view box stretches to the
 * requested size. Each icon turns a small table of colours into gradients and then fills its
 * shapes by referring to their ids. Later shapes cover earlier ones, so the order of the elements
 * matters.
 */
import { useId } from 'react';
import Svg, { Circle, Defs, G, LinearGradient, Path, Rect, Stop } from 'react-native-svg';

interface BattleIconProps {
  /**
   * Width and height of the square icon, 44 by default. Coordinates and stroke widths scale along
   * with it.
   */
  size?: number;
}

/** A sword that points up. It is rotated to cross the other one. */
const BLADE = 'M29 10L32 4L35 10V40H29z';

/** Icon for a battle between two rooms. */
export function RoomBattleIcon({ size = 44 }: BattleIconProps) {
  // Makes the gradient ids unique. Both icons use names such as "blue" for different colours, and
  // where ids are shared by a whole document, as on the web, one icon could get the other's
  // gradient.
  const id = useId();
  // The upper and the lower colour of each gradient. The keys become part of the ids, so they must
  // match the names used in the fills below.
  const shades = { blue: ['#e2e8f0', '#38bdf8'], pink: ['#fce7f3', '#ec4899'], gold: ['#fde68a', '#f59e0b'] };
  // Draws an upright sword and turns it around the centre, 32 32. The tip at 32 4 is 28 units from
  // there, so it stays inside the circle of radius 29; a turn of 45 takes it to about 51.8 12.2,
  // at the top right.
  const sword = (blade: 'blue' | 'pink', turn: number) => (
    <G transform={`rotate(${turn} 32 32)`}>
      <Path d={BLADE} fill={`url(#${blade}${id})`} />
      <Path d="M32 8V39" stroke="#ffffff" strokeOpacity={0.7} strokeWidth={1} />
      <Rect x={23} y={40} width={18} height={4} rx={2} fill={`url(#gold${id})`} />
      <Rect x={30} y={44} width={4} height={10} rx={1.6} fill={`url(#gold${id})`} />
      <Circle cx={32} cy={56} r={2.6} fill={`url(#gold${id})`} />
    </G>
  );
  // The pink sword lies over the blue one, and the spark comes last to cover the point where they
  // cross.
  return (
    <Svg width={size} height={size} viewBox="0 0 64 64">
      <Defs>
        {Object.entries(shades).map(([name, [from, to]]) => (
          <LinearGradient key={name} id={`${name}${id}`} x1="0" y1="0" x2="0" y2="1">
            <Stop offset="0" stopColor={from} />
            <Stop offset="1" stopColor={to} />
          </LinearGradient>
        ))}
      </Defs>
      <Circle cx={32} cy={32} r={29} fill="#fbbf24" fillOpacity={0.14} stroke="#fbbf24" strokeWidth={2} />
      {sword('blue', -45)}
      {sword('pink', 45)}
      <Path d="M32 23Q33 31 41 32Q33 33 32 41Q31 33 23 32Q31 31 32 23z" fill="#ffe27a" />
    </Svg>
  );
}

/** Icon for a battle between the blue and the pink team. */
export function TeamBattleIcon({ size = 44 }: BattleIconProps) {
  const id = useId();
  // Has the same keys as the table of the other icon but different colours, which is why the ids
  // need the suffix.
  const shades = { blue: ['#7dd3fc', '#0ea5e9'], pink: ['#f9a8d4', '#ec4899'], gold: ['#fff7c2', '#fbbf24'] };
  // The two halves differ only in the direction of their arc: blue bulges to the left and pink to
  // the right. The white line and ring are drawn over their edges, and the bolt over everything.
  // The ring reaches 28 + 1.25 = 29.25 units from the centre, so the view box, which ends at 32,
  // doesn't cut it off.
  return (
    <Svg width={size} height={size} viewBox="0 0 64 64">
      <Defs>
        {Object.entries(shades).map(([name, [from, to]]) => (
          <LinearGradient key={name} id={`${name}${id}`} x1="0" y1="0" x2="0" y2="1">
            <Stop offset="0" stopColor={from} />
            <Stop offset="1" stopColor={to} />
          </LinearGradient>
        ))}
      </Defs>
      <Path d="M32 4A28 28 0 0 0 32 60z" fill={`url(#blue${id})`} />
      <Path d="M32 4A28 28 0 0 1 32 60z" fill={`url(#pink${id})`} />
      <Path d="M32 5V59" stroke="#ffffff" strokeWidth={2.5} />
      <Circle cx={32} cy={32} r={28} fill="none" stroke="#ffffff" strokeWidth={2.5} />
      <Path
        d="M36 12L20 35H30L26 52L44 28H33z"
        fill={`url(#gold${id})`}
        stroke="#92400e"
        strokeWidth={1.6}
        strokeLinejoin="round"
      />
    </Svg>
  );
}
