/*
 * Draws a treasure chest from vector shapes in a box of 100 by 90 units. The variant picks one of
 * two palettes and one of three lids, while the body keeps its shape. The parts refer to gradients
 * by id, so one set of definitions colours the whole drawing. Later shapes cover earlier ones, so
 * the order matters: the open lid comes before the body, the other lids after it, and the lock
 * last.
 */
import { memo, type ReactNode, useId } from 'react';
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
 * "waiting" is the only grey one and shares its closed lid with "normal". "ready" raises that lid,
 * and "open" shows coins and has no lock.
 */
export type ChestVariant = 'waiting' | 'normal' | 'ready' | 'open';

/**
 * The colours within a list must differ, because each also serves as the React key of its gradient
 * stop.
 */
const LIVELY = {
  wood: ['#a8683a', '#7a4524', '#4a2815'],
  lid: ['#bd7a45', '#8b5128', '#5a3119'],
  brass: ['#fff0b0', '#e6b038', '#8f5f10'],
  line: '#3a1d0d',
  /** Opacity of the highlights. */
  light: 0.36,
};
const GREY = {
  wood: ['#6b625a', '#4c453f', '#2f2a26'],
  lid: ['#7a7067', '#5a524b', '#3b352f'],
  brass: ['#b9b4ac', '#8a857d', '#5b5750'],
  line: '#2a2622',
  light: 0.14,
};

/**
 * Derived from `LIVELY`, so `GREY` needs the same fields to take its place.
 */
type Palette = typeof LIVELY;
/** Ids of the gradients. They must differ between two chests on the same page. */
type Fills = Record<'wood' | 'lid' | 'brass' | 'glow', string>;

/**
 * The middles of the two metal bands, at equal distances from the centre at 50. Body and closed
 * lid both use them, so the bands meet where the two parts touch.
 */
const STRAPS = [25, 75];
const RIVETS = [48, 58, 68, 78];
/**
 * The lower edge is at y 42, which is also where the body begins.
 */
const LID = 'M10 42V32C10 17 19 10 32 10H68C81 10 90 17 90 32V42Z';

/** Positions of the coins on the pile. */
const COINS = Array.from({ length: 7 }, (_, i) => ({ x: 23 + i * 9, y: 37 - [0, 5, 9][i % 3]! }));

/**
 * A star with four points, each `r` away from the centre. All curves have the centre as their
 * control point, which bends the sides inwards. Each path is closed, so several stars can be
 * joined into one string.
 */
const sparkle = (x: number, y: number, r: number) =>
  `M${x} ${y - r}Q${x} ${y} ${x + r} ${y}Q${x} ${y} ${x} ${y + r}Q${x} ${y} ${x - r} ${y}Q${x} ${y} ${x} ${y - r}Z`;

/**
 * `light` controls the highlights. The one below the upper edge has an opacity of 0.36 × 0.42,
 * about 0.15, on the lively chest, and about 0.06 on the grey one.
 */
const Body = ({ fills, line, light }: Palette & { fills: Fills }) => (
  <>
    <Path d="M12 42H88L84.5 82Q84 86 80 86H20Q16 86 15.5 82Z" fill={fills.wood} />
    <Path d="M13.4 57H86.6M14.6 70H85.4" stroke={line} strokeWidth={1.4} strokeOpacity={0.75} />
    <Path
      d="M37 49q6 1.6 12 0M56 52q5-1.4 9 0M36 63q8 1.8 15 .2M58 65.4q4-1 7 0M38 75.6q7-1.4 13 0M57 76q5 1.2 8 0"
      stroke={line}
      strokeWidth={0.8}
      strokeOpacity={0.4}
      fill="none"
    />
    <Path d="M13 43H87L86.2 51Q50 55 13.8 51Z" fill="#ffffff" fillOpacity={light * 0.42} />
    {STRAPS.map((x) => (
      <G key={x}>
        <Rect x={x - 4.5} y={42} width={9} height={43} fill={fills.brass} />
        <Path d={`M${x - 3.6} 43V84`} stroke="#ffffff" strokeOpacity={light} strokeWidth={0.9} />
        {RIVETS.map((y) => (
          <Circle key={y} cx={x} cy={y} r={1.7} fill={fills.brass} stroke={line} strokeWidth={0.7} />
        ))}
      </G>
    ))}
    <Path d="M15 79.5H85L84.4 83Q84 87 80 87H20Q16 87 15.6 83Z" fill={fills.brass} />
    <Path d="M16 80.3H84" stroke="#ffffff" strokeOpacity={light} strokeWidth={1} />
  </>
);

/**
 * The bands end in a slant that follows the curve of the lid: the left one rises from 11.6 at its
 * outer side to 10.4 at its inner side, and the right one mirrors that.
 */
const ClosedLid = ({ fills, line, light }: Palette & { fills: Fills }) => (
  <>
    <Path d={LID} fill={fills.lid} />
    <Path
      d="M11 31Q50 25.5 89 31M15 20.5Q50 15 85 20.5"
      stroke={line}
      strokeWidth={1.4}
      strokeOpacity={0.7}
      fill="none"
    />
    <Path
      d="M18 19C23 13.6 28 12.4 34 12.4H66C72 12.4 77 13.6 82 19Q50 13.5 18 19Z"
      fill="#fff"
      fillOpacity={light}
    />
    {STRAPS.map((x) => (
      <Path
        key={x}
        d={`M${x - 4.5} 42V${x < 50 ? 11.6 : 10.4}L${x + 4.5} ${x < 50 ? 10.4 : 11.6}V42Z`}
        fill={fills.brass}
      />
    ))}
    <Path d="M10 42V33L18 36V42ZM90 42V33L82 36V42Z" fill={fills.brass} />
    <Rect x={8.6} y={37.5} width={82.8} height={5.6} rx={2} fill={fills.brass} />
    <Path d="M10.5 38.6H89.5" stroke="#ffffff" strokeOpacity={light} strokeWidth={1} />
  </>
);

/**
 * Reaches from y 36.5 to 59.5, across the seam at 42, so it has to be drawn after both lid and
 * body.
 */
const Lock = ({ fills, line }: Palette & { fills: Fills }) => (
  <>
    <Path
      d="M41 36.5H59V50Q59 57 50 59.5Q41 57 41 50Z"
      fill={fills.brass}
      stroke={line}
      strokeWidth={1}
      strokeOpacity={0.8}
    />
    <Circle cx={50} cy={45} r={2.9} fill={line} />
    <Path d="M48.8 46L47.8 53H52.2L51.2 46Z" fill={line} />
  </>
);

/**
 * The coins lie at x 23, 32, 41 and so on up to 77, and their y repeats 37, 32, 28, which makes
 * the pile uneven. Coins and glow reach below y 42; the body, drawn afterwards, covers that part,
 * so the treasure seems to lie inside.
 */
const Treasure = ({ fills, line }: Palette & { fills: Fills }) => (
  <>
    <Path d="M16 42V30C16 13 30 5 50 5S84 13 84 30V42Z" fill={fills.lid} />
    <Path d="M21 42V31C21 17 33 10 50 10S79 17 79 31V42Z" fill={line} fillOpacity={0.72} />
    <Path d="M16 42V30C16 13 30 5 50 5S84 13 84 30V42" stroke={fills.brass} strokeWidth={4} fill="none" />
    <Path d="M19 27C22 14 34 7.6 50 7.6" stroke="#ffffff" strokeOpacity={0.4} strokeWidth={1} fill="none" />
    <Ellipse cx={50} cy={30} rx={44} ry={25} fill={fills.glow} />
    <Path d="M13 43Q50 20 87 43Z" fill={fills.brass} />
    {COINS.map(({ x, y }) => (
      <G key={x}>
        <Ellipse cx={x} cy={y} rx={7.4} ry={6.2} fill="#ffd45a" stroke="#a46d0e" strokeWidth={1.1} />
        <Ellipse
          cx={x}
          cy={y}
          rx={4.5}
          ry={3.6}
          fill="none"
          stroke="#a46d0e"
          strokeOpacity={0.6}
          strokeWidth={0.8}
        />
      </G>
    ))}
    <Path d={`${sparkle(33, 24, 5)}${sparkle(66, 27, 4)}`} fill="#ffffff" />
    <Path d="M12 40.5H88V45H12Z" fill="#170a04" fillOpacity={0.85} />
  </>
);

/**
 * For "ready", the closed lid is first moved up by 7 and then turned 5° anticlockwise around the
 * middle of the seam. The dark strip and the bright line drawn before it show in the gap.
 */
function Lid({ variant, ...paint }: Palette & { fills: Fills; variant: ChestVariant }): ReactNode {
  if (variant === 'open') return <Treasure {...paint} />;
  if (variant !== 'ready') return <ClosedLid {...paint} />;
  return (
    <>
      <Ellipse cx={50} cy={37} rx={50} ry={25} fill={paint.fills.glow} />
      <Path d="M12 36H88V45H12Z" fill="#241005" />
      <Path d="M14 41.5H86" stroke="#fff2a8" strokeWidth={2.6} strokeOpacity={0.9} />
      <G transform="rotate(-5 50 42) translate(0 -7)">
        <ClosedLid {...paint} />
      </G>
      <Path d={`${sparkle(14, 8, 6)}${sparkle(85, 5, 4.6)}`} fill="#fff6bf" />
    </>
  );
}

/** The room's treasure chest. Its width is `size`, and its height 90% of that. */
export const HunterChestArt = memo(function HunterChestArt({
  variant,
  size,
}: {
  variant: ChestVariant;
  size: number;
}) {
  // Ids from `useId` can contain characters such as colons, which may break a `url(#…)` reference.
  const id = useId().replace(/[^a-z0-9]/gi, '');
  const palette = variant === 'waiting' ? GREY : LIVELY;
  // These names must match the ids in `Defs`, or the shapes lose their fill.
  const fills: Fills = {
    wood: `url(#wood${id})`,
    lid: `url(#lid${id})`,
    brass: `url(#brass${id})`,
    glow: `url(#glow${id})`,
  };
  // Three colours land at 0, 0.5 and 1. A fourth would be at 1.5, beyond the end of the gradient.
  const stops = (colors: string[]) =>
    colors.map((color, place) => <Stop key={color} offset={place / 2} stopColor={color} />);
  // The size has the same proportions as the view box, so nothing is distorted: at a `size` of 50,
  // the chest is 45 high and each unit is half as big. When ready, the lock goes up by 3, less
  // than the lid, and so still spans the gap.
  return (
    <Svg width={size} height={size * 0.9} viewBox="0 0 100 90">
      <Defs>
        <LinearGradient id={`wood${id}`} x1="0" y1="0" x2="0" y2="1">
          {stops(palette.wood)}
        </LinearGradient>
        <LinearGradient id={`lid${id}`} x1="0" y1="0" x2="0" y2="1">
          {stops(palette.lid)}
        </LinearGradient>
        <LinearGradient id={`brass${id}`} x1="0" y1="0" x2="1" y2="1">
          {stops(palette.brass)}
        </LinearGradient>
        <RadialGradient id={`glow${id}`} cx="50%" cy="50%" r="50%">
          <Stop offset={0} stopColor="#fff6bf" stopOpacity={0.95} />
          <Stop offset={0.45} stopColor="#ffc43d" stopOpacity={0.6} />
          <Stop offset={1} stopColor="#ff9a1f" stopOpacity={0} />
        </RadialGradient>
      </Defs>
      <Ellipse cx={50} cy={86} rx={42} ry={4} fill="#000000" fillOpacity={0.32} />
      {variant === 'open' && <Lid variant={variant} fills={fills} {...palette} />}
      <Body fills={fills} {...palette} />
      {variant !== 'open' && <Lid variant={variant} fills={fills} {...palette} />}
      {variant !== 'open' && (
        <G transform={variant === 'ready' ? 'translate(0 -3)' : undefined}>
          <Lock fills={fills} {...palette} />
        </G>
      )}
    </Svg>
  );
});
