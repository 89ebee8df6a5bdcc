// The background of the wheel: rays, stars, spokes, and the frame with its blinking bulbs.
import { LinearGradient } from 'expo-linear-gradient';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Defs, G, Line, Path, RadialGradient, Rect, Stop } from 'react-native-svg';
import type { WheelSkin } from '../frame/skins';
import { HUB, TILE_CENTRES } from './layout';

/**
 * Each ray gets a step of 360 / 24 = 15 degrees but fills only the first half of it, so rays and
 * gaps are both 7.5 degrees wide.
 */
const RAYS = 24;
/**
 * One path of 24 triangles that all start at the hub. Ray 1, for example, spans 15 to 22.5
 * degrees.
 */
const rayPath = Array.from({ length: RAYS }, (_, i) => {
  const [from, to] = [(i / RAYS) * 2 * Math.PI, ((i + 0.5) / RAYS) * 2 * Math.PI];
  // The radius of 620 reaches past the farthest corners of the canvas, which are about 574 from
  // the hub, so the outer ends of the rays stay out of sight.
  const point = (turn: number) => `${HUB.x + 620 * Math.cos(turn)} ${HUB.y + 620 * Math.sin(turn)}`;
  return `M${HUB.x} ${HUB.y}L${point(from)}L${point(to)}z`;
}).join('');

/** Positions of the stars. Pseudo-random, but always the same. */
const STARS = Array.from({ length: 34 }, (_, i) => ({
  x: (i * 197) % 576,
  y: (i * 131 + 40) % 690,
  r: 1 + (i % 3) * 0.7,
}));

/**
 * The order of the layers matters: the skin's gradient lies at the bottom, then rays, glow and
 * stars, and last a shade that darkens the top and bottom edges of all of them. Shapes use canvas
 * units, and the view box scales them to `width` and `height`.
 */
export const Backdrop = memo(
  ({ skin, width, height }: { skin: WheelSkin; width: number; height: number }) => (
    <View style={[StyleSheet.absoluteFill, styles.untouchable]}>
      <LinearGradient colors={skin.backdrop} style={StyleSheet.absoluteFill} />
      <Svg width={width} height={height} viewBox="0 0 576 905" style={StyleSheet.absoluteFill}>
        <Defs>
          <RadialGradient id="wheel-glow" cx="50%" cy="50%" r="50%">
            <Stop offset="0" stopColor={skin.plate.glow} stopOpacity={0.5} />
            <Stop offset="0.5" stopColor={skin.tray[0]} stopOpacity={0.3} />
            <Stop offset="1" stopColor={skin.tray[0]} stopOpacity={0} />
          </RadialGradient>
        </Defs>
        <Path d={rayPath} fill={skin.tray[0]} fillOpacity={0.13} />
        <Circle cx={HUB.x} cy={HUB.y} r={400} fill="url(#wheel-glow)" />
        {STARS.map(({ x, y, r }, place) => (
          <Circle key={place} cx={x} cy={y} r={r} fill="#ffffff" fillOpacity={0.5} />
        ))}
      </Svg>
      <LinearGradient
        colors={['rgba(0,0,0,0.22)', 'rgba(0,0,0,0)', 'rgba(0,0,0,0.28)']}
        locations={[0, 0.45, 1]}
        style={StyleSheet.absoluteFill}
      />
    </View>
  ),
);

/**
 * Runs along the middle of the border of the `frame` style in the layout. That box starts at (8,
 * 126), measures 560 by 548 and has a border of 6, so going 3 inwards on each side gives these
 * numbers. Change both together.
 */
const FRAME = { left: 11, top: 129, width: 554, height: 542, radius: 44 };
/** Positions of the bulbs, evenly spaced along the frame. */
const BULBS = (() => {
  const { left, top, width, height, radius } = FRAME;
  // Straight sides lose a radius at each end: 554 - 88 = 466 and 542 - 88 = 454. A corner is a
  // quarter circle, about 69.1 long.
  const [straightX, straightY, corner] = [width - 2 * radius, height - 2 * radius, (Math.PI / 2) * radius];
  // Must list the same eight stretches in the same order as `places` below, because one index is
  // used for both.
  const sides = [straightX, corner, straightY, corner, straightX, corner, straightY, corner];
  const length = sides.reduce((sum, side) => sum + side, 0);
  // Point on a corner around the centre (x, y), `from` being the starting angle in degrees. Since
  // y grows downwards, a growing angle moves clockwise, in step with the straight sides.
  const arc = (x: number, y: number, from: number, done: number) => {
    const turn = ((from + 90 * done) * Math.PI) / 180;
    return [x + radius * Math.cos(turn), y + radius * Math.sin(turn)];
  };
  const [right, bottom] = [left + width, top + height];
  // One function per side and corner, clockwise from the top left. `done` is how far along it the bulb is (0 to 1).
  const places = [
    (done: number) => [left + radius + straightX * done, top],
    (done: number) => arc(right - radius, top + radius, -90, done),
    (done: number) => [right, top + radius + straightY * done],
    (done: number) => arc(right - radius, bottom - radius, 0, done),
    (done: number) => [right - radius - straightX * done, bottom],
    (done: number) => arc(left + radius, bottom - radius, 90, done),
    (done: number) => [left, bottom - radius - straightY * done],
    (done: number) => arc(left + radius, top + radius, 180, done),
  ];
  // Walks the outline, about 2116.5 long, in steps of about 35.3. Bulb 14 is 493.8 along: that is
  // past the top side of 466, so it lies 27.8 into the first corner, or 0.40 of it, at about (547,
  // 137.5). The walk cannot run off the list, as `i / 60` stays below 1. An even count keeps the
  // two halves alternating where the last bulb meets the first.
  return Array.from({ length: 60 }, (_, i) => {
    let way = (i / 60) * length;
    let side = 0;
    while (way > sides[side]!) way -= sides[side++]!;
    return places[side]!(way / sides[side]!) as [number, number];
  });
})();

/** Draws all circles as a single path, which is much faster than separate shapes. */
const circles = (parity: number, r: number) =>
  BULBS.filter((_, place) => place % 2 === parity)
    .map(([x, y]) => `M${x - r} ${y}a${r} ${r} 0 1 0 ${2 * r} 0a${r} ${r} 0 1 0 ${-2 * r} 0z`)
    .join('');

interface BulbsProps {
  width: number;
  height: number;
  parity: 0 | 1;
}

/**
 * Draws one half of the bulbs as lit: a wide, faint halo with a small, bright core on top.
 */
const Bulbs = memo(({ width, height, parity }: BulbsProps) => (
  <Svg width={width} height={height} viewBox="0 0 576 905">
    <Path d={circles(parity, 8)} fill="#fff3b0" fillOpacity={0.35} />
    <Path d={circles(parity, 4)} fill="#fffbe0" />
  </Svg>
));

interface RailProps {
  width: number;
  height: number;
  color: string;
}

/**
 * The dark, thin line is drawn over the coloured one to give the rail a groove. All 60 bulbs are
 * also drawn here in brown, so that a bulb remains visible while its lit version is hidden.
 */
const Rail = memo(({ width, height, color }: RailProps) => (
  <Svg width={width} height={height} viewBox="0 0 576 905">
    {[
      { stroke: color, strokeWidth: 7 },
      { stroke: '#3a1460', strokeOpacity: 0.55, strokeWidth: 2.5 },
    ].map((pen) => (
      <Rect
        key={pen.stroke}
        x={FRAME.left}
        y={FRAME.top}
        width={FRAME.width}
        height={FRAME.height}
        rx={FRAME.radius}
        fill="none"
        {...pen}
      />
    ))}
    <Path d={circles(0, 4) + circles(1, 4)} fill="#9a5a12" />
  </Svg>
));

interface FrameBulbsProps extends RailProps {
  /** Which half of the bulbs is lit. Changes every second. */
  isOdd: boolean;
}

/**
 * Blinking changes only the opacity of two layers that stay mounted. The sizes and colour passed
 * to the rail and bulbs remain the same, so `memo` spares them from being redrawn at each blink.
 * Even bulbs show while `isOdd` is false.
 */
export const FrameBulbs = memo(({ isOdd, color, ...size }: FrameBulbsProps) => (
  <>
    <View style={[StyleSheet.absoluteFill, styles.untouchable]}>
      <Rail {...size} color={color} />
    </View>
    <View style={[StyleSheet.absoluteFill, styles.untouchable, isOdd && styles.dark]}>
      <Bulbs {...size} parity={0} />
    </View>
    <View style={[StyleSheet.absoluteFill, styles.untouchable, !isOdd && styles.dark]}>
      <Bulbs {...size} parity={1} />
    </View>
  </>
));

interface SpokesLayerProps {
  width: number;
  height: number;
  color: string;
}

/**
 * Each spoke runs from the centre of the hub to the centre of a tile, as a broad coloured line
 * with a thin white highlight above it. It uses the same centres as the tiles, so the spokes
 * follow any change to the layout.
 */
export const SpokesLayer = memo(({ width, height, color }: SpokesLayerProps) => (
  <View style={[StyleSheet.absoluteFill, styles.untouchable]}>
    <Svg width={width} height={height} viewBox="0 0 576 905">
      {TILE_CENTRES.map(({ x, y }) => (
        <G key={`${x}-${y}`} strokeLinecap="round">
          <Line x1={HUB.x} y1={HUB.y} x2={x} y2={y} stroke={color} strokeOpacity={0.55} strokeWidth={9} />
          <Line x1={HUB.x} y1={HUB.y} x2={x} y2={y} stroke="#ffffff" strokeOpacity={0.35} strokeWidth={2} />
        </G>
      ))}
    </Svg>
  </View>
));

/**
 * These layers cover their whole parent, so they must let touches through to whatever lies beneath
 * them.
 */
const styles = StyleSheet.create({ untouchable: { pointerEvents: 'none' }, dark: { opacity: 0 } });
