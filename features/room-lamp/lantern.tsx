/*
 * Draws a lantern as vector shapes on a fixed 64 by 80 canvas, which the Svg element stretches to
 * the wanted size. The `lit` flag picks the glass colours, adds or leaves out the flame, and
 * changes the strength of the wires and the colour of the tassel. Both props are plain values, so
 * `memo` can skip a new drawing when neither has changed.
 */
import { memo, useId } from 'react';
import Svg, {
  Circle,
  Defs,
  Ellipse,
  G,
  LinearGradient,
  Path,
  RadialGradient,
  Rect,
  Stop,
} from 'react-native-svg';

/**
 * Height of the canvas divided by its width: 80 / 64 = 1.25, so a lantern 92 wide is 115 high.
 * Change it together with the `viewBox`, or empty space appears around the drawing.
 */
const HEIGHT_PER_WIDTH = 1.25;
/** Positions of the wires around the glass. */
const RIBS = [22, 32, 42];

/**
 * Gradient stops of the glass, from the centre outwards, as offset, colour and opacity. The offset
 * also serves as the React key, so it must not repeat within a list. `as const` keeps the tuple
 * types that the destructuring in the `map` needs.
 */
const GLASS = {
  lit: [
    ['0', '#fff3b0', 1],
    ['0.45', '#ffab2e', 1],
    ['1', '#b3261e', 1],
  ],
  unlit: [
    ['0', '#8b7f78', 0.75],
    ['0.6', '#5b5052', 0.7],
    ['1', '#3a3136', 0.8],
  ],
} as const;

/** The room's lantern. It has a flame inside if it contains gold. */
export const Lantern = memo(function Lantern({ size, lit }: { size: number; lit: boolean }) {
  // Gradient ids must be unique if there are several lanterns on the screen.
  const id = useId().replace(/[^a-z0-9]/gi, '_');
  // The text after `#` must equal the id given to the gradient in `Defs`, or the metal parts lose
  // their colour.
  const gold = `url(#gold${id})`;
  // Later shapes cover earlier ones, so the order matters: glass, flame, wires, and then the caps,
  // which hide the flat ends of the glass at y 25 and 61. Each wire is a curve whose control point
  // lies 2.1 times as far from the middle: for x 22 it is 32 - 10 * 2.1 = 11, which bends the wire
  // outwards, while the wire at 32 stays straight.
  return (
    <Svg width={size} height={size * HEIGHT_PER_WIDTH} viewBox="0 0 64 80">
      <Defs>
        <LinearGradient id={`gold${id}`} x1="0" y1="0" x2="1" y2="1">
          <Stop offset="0" stopColor="#fff1b8" />
          <Stop offset="0.45" stopColor="#f2b632" />
          <Stop offset="1" stopColor="#a85d12" />
        </LinearGradient>
        <RadialGradient id={`glass${id}`} cx="50%" cy="58%" r="62%">
          {GLASS[lit ? 'lit' : 'unlit'].map(([offset, color, opacity]) => (
            <Stop key={offset} offset={offset} stopColor={color} stopOpacity={opacity} />
          ))}
        </RadialGradient>
        <RadialGradient id={`halo${id}`} cx="50%" cy="50%" r="50%">
          <Stop offset="0" stopColor="#ffffff" stopOpacity={0.95} />
          <Stop offset="0.5" stopColor="#ffe27a" stopOpacity={0.6} />
          <Stop offset="1" stopColor="#ffb020" stopOpacity={0} />
        </RadialGradient>
      </Defs>

      <Circle cx={32} cy={6} r={4.2} fill="none" stroke={gold} strokeWidth={2.4} />
      <Path d="M32 10v5" stroke={gold} strokeWidth={3} strokeLinecap="round" />

      <Path
        d="M20 25h24c7 4 10 10 10 17 0 8-4 15-10 19H20c-6-4-10-11-10-19 0-7 3-13 10-17z"
        fill={`url(#glass${id})`}
      />
      {lit && (
        <G>
          <Ellipse cx={32} cy={45} rx={17} ry={18} fill={`url(#halo${id})`} />
          <Path d="M32 29c7 8 10 13 10 19a10 10 0 0 1-20 0c0-6 3-11 10-19z" fill="#ffd23f" />
          <Path d="M32 39c3.5 4 5 7 5 10a5 5 0 0 1-10 0c0-3 1.5-6 5-10z" fill="#fffdf0" />
        </G>
      )}
      <G stroke={gold} strokeWidth={1.8} strokeOpacity={lit ? 0.95 : 0.6} fill="none">
        {RIBS.map((x) => (
          <Path key={x} d={`M${x} 25Q${32 + (x - 32) * 2.1} 43 ${x} 61`} />
        ))}
      </G>
      <Path
        d="M17 33c-3 5-3 12 0 18"
        stroke="#ffffff"
        strokeOpacity={0.55}
        strokeWidth={2.4}
        strokeLinecap="round"
        fill="none"
      />

      <Path d="M32 13c8 0 14 4 15 10H17c1-6 7-10 15-10z" fill={gold} />
      <Rect x={14} y={22} width={36} height={5} rx={2.5} fill={gold} />
      <Rect x={16} y={59} width={32} height={5} rx={2.5} fill={gold} />
      <Path d="M22 64h20l-4 5H26z" fill={gold} />
      <Path d="M32 69v4" stroke={gold} strokeWidth={2} />
      <Path d="M29.5 73h5l1 6h-7z" fill={lit ? '#ff6b3d' : '#7a5f66'} />
    </Svg>
  );
});
