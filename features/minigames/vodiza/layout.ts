// Positions of everything on the wheel's canvas.

import { StyleSheet } from 'react-native';
import { perScale } from '@/ui/per-scale';
import { hues } from '@/ui/theme';

/** Centre of the wheel. */
export const HUB = { x: 288, y: 408 };
/** In the original design, the wheel is lower and its tiles are further apart. */
const DESIGN_HUB_Y = 418;
/**
 * Scales both the tile size and each tile's offset from the hub, so the gaps shrink in step. The
 * top tile and its right-hand neighbour were about 160 apart with 34 free between their edges;
 * they end up about 141 apart with 30 free. Applying the factor to only one of the two would crowd
 * the tiles or pull them apart.
 */
const CLOSER = 0.88;
/**
 * Diameter of a tile in canvas units: 126 * 0.88 = 110.88. It is not yet in screen pixels; the
 * tile component scales it and centres it on the tile's entry in TILE_CENTRES.
 */
export const TILE_SIZE = 126 * CLOSER;

/**
 * Centres before shrinking, measured around DESIGN_HUB_Y and not HUB.y. The mapping below first
 * takes the offset from the old hub, then applies it to the new one: tile 0 at (288, 222) keeps x
 * = 288 and gets y = 408 + (222 - 418) * 0.88 = 235.52, and tile 2 at (483, 429) becomes (459.6,
 * 417.68). The row order is the tile index, which the light and the bets use too, so swapping rows
 * moves a tile without moving its meaning.
 */
const DESIGN_CENTRES: readonly [x: number, y: number][] = [
  [288, 222],
  [436, 283],
  [483, 429],
  [427, 574],
  [288, 638],
  [148, 574],
  [92, 429],
  [144, 283],
];

/** Centres of the tiles by number, clockwise from the top. */
export const TILE_CENTRES = DESIGN_CENTRES.map(([x, y]) => ({
  x: HUB.x + (x - HUB.x) * CLOSER,
  y: HUB.y + (y - DESIGN_HUB_Y) * CLOSER,
}));

/**
 * `x` is the centre of a chip, not its left edge. Centres are 91 apart, which leaves room for the
 * gold ring of a selected chip: the ring is 66 * 1.16 = 76.56 wide, so about 14 units stay free
 * between neighbours. A new chip needs both a free place in the row and an entry in CHIP_COLORS,
 * which is looked up by `value`.
 */
export const CHIPS = [
  { value: 1_000, label: '1K', x: 62 },
  { value: 10_000, label: '10K', x: 153 },
  { value: 50_000, label: '50K', x: 244 },
  { value: 100_000, label: '100K', x: 335 },
  { value: 500_000, label: '500K', x: 426 },
  { value: 1_000_000, label: '1M', x: 517 },
] as const;
/**
 * Diameter of the chip itself, without the ring that is drawn around a selected one.
 */
export const CHIP_SIZE = 66;
/**
 * Vertical centre shared by the whole row. With the ring, a chip reaches from about 714 to 790,
 * which fits inside `chipTray` (708 to 796). Moving the tray means moving this as well.
 */
export const CHIP_Y = 752;

/**
 * Union of the exact amounts in CHIPS. It depends on the `as const` there; without it, this would
 * widen to `number` and any amount would pass as a chip.
 */
type ChipValue = (typeof CHIPS)[number]['value'];
/**
 * Looser than the entries of CHIPS for `label` and `x`, but still strict for `value`, so that a
 * colour lookup by value stays checked by the compiler.
 */
export type Chip = { value: ChipValue; label: string; x: number };

/** Style of an absolutely positioned element. */
const box = (px: (length: number) => number, left: number, top: number, width: number, height: number) =>
  ({ position: 'absolute', left: px(left), top: px(top), width: px(width), height: px(height) }) as const;

/**
 * Meant to be spread into a style that centres its children. Where the same object also sets one
 * of these two keys, the one written later wins.
 */
const middle = { alignItems: 'center', justifyContent: 'center' } as const;
/**
 * Shadow without offset, spreading evenly to all sides. `reach` goes into the string as it is, so
 * a caller who wants the glow to grow with the board has to pass a scaled length, as `jackpotPill`
 * does with px(20).
 */
const glow = (color: string, reach: number) => `0px 0px ${reach}px ${color}`;

/**
 * Lengths inside `px` are units of the same 576 by 905 canvas that the SVG layers use as their
 * view box; bare numbers keep their size on every screen. Several boxes must agree with constants
 * elsewhere, though nothing links them: `hub` is centred on HUB (192 + 96 = 288 and 312 + 96 =
 * 408), `frame` has its border under the rail of bulbs, and `tray` ends at 702 + 203 = 905, the
 * bottom of the canvas. Small entries such as `rightPanel`, `late` and `balance` hold only
 * overrides and must come after their base style in a style array.
 */
export const boardStyles = perScale((px, font) =>
  StyleSheet.create({
    board: {
      overflow: 'hidden',
      borderTopLeftRadius: px(27),
      borderTopRightRadius: px(27),
      boxShadow: glow('rgba(139, 92, 246, 0.6)', 34),
    },
    frame: {
      ...box(px, 8, 126, 560, 548),
      borderRadius: px(46),
      borderWidth: px(6),
      overflow: 'hidden',
      backgroundColor: 'rgba(8, 4, 34, 0.42)',
    },
    jackpot: {
      ...box(px, 96, 34, 384, 104),
      alignItems: 'center',
      justifyContent: 'space-between',
    },
    jackpotTitle: {
      fontSize: font(38),
      lineHeight: px(46),
      fontWeight: '900',
      color: '#ffd95a',
      textShadowColor: 'rgba(255, 140, 20, 0.9)',
      textShadowOffset: { width: 0, height: 2 },
      textShadowRadius: 8,
    },
    jackpotPill: {
      ...middle,
      width: px(290),
      height: px(54),
      borderRadius: px(27),
      borderWidth: px(4),
      borderColor: '#ffc933',
      backgroundColor: 'rgba(20, 6, 48, 0.9)',
      boxShadow: glow('rgba(255, 190, 50, 0.55)', px(20)),
    },
    jackpotSum: {
      fontSize: font(30),
      lineHeight: px(40),
      fontWeight: '900',
      fontVariant: ['tabular-nums'],
      color: '#fff3c4',
    },
    hub: {
      ...box(px, 192, 312, 192, 192),
      alignItems: 'center',
      borderRadius: px(96),
      borderWidth: px(6),
      overflow: 'hidden',
    },
    hubPicture: { position: 'absolute', top: px(4) },
    hubTitle: {
      position: 'absolute',
      top: px(100),
      width: px(168),
      fontSize: font(26),
      lineHeight: px(30),
      fontWeight: '900',
      textAlign: 'center',
      color: hues.white,
      textShadowColor: 'rgba(0, 0, 0, 0.7)',
      textShadowOffset: { width: 0, height: 1 },
      textShadowRadius: 4,
    },
    ribbon: {
      position: 'absolute',
      top: px(130),
      width: px(130),
      height: px(26),
      borderRadius: px(13),
      overflow: 'hidden',
      ...middle,
    },
    ribbonText: { fontSize: font(15), lineHeight: px(24), fontWeight: '900', color: '#4a2400' },
    timer: {
      position: 'absolute',
      top: px(156),
      fontSize: font(22),
      lineHeight: px(24),
      fontWeight: '900',
      fontVariant: ['tabular-nums'],
      color: hues.gold[400],
    },
    late: { color: '#ff7a7a' },
    results: {
      ...box(px, 10, 132, 556, 46),
      borderRadius: px(23),
      backgroundColor: 'rgba(255, 255, 255, 0.1)',
    },
    resultsLabel: {
      position: 'absolute',
      left: px(26),
      top: px(139),
      fontSize: font(16),
      lineHeight: px(32),
      fontWeight: '900',
      letterSpacing: 1,
      color: hues.amber[200],
    },
    strip: { ...box(px, 108, 132, 444, 60) },
    stripContent: { width: px(580), height: px(60) },
    slot: { position: 'absolute', ...middle, backgroundColor: 'rgba(16, 10, 50, 0.6)' },
    slotDot: {
      width: 6,
      height: 6,
      borderRadius: 3,
      backgroundColor: 'rgba(255, 255, 255, 0.4)',
    },
    latest: {
      position: 'absolute',
      left: px(8),
      top: px(45),
      height: px(15),
      justifyContent: 'center',
      paddingHorizontal: px(8),
      borderRadius: px(8),
      backgroundColor: hues.amber[400],
    },
    latestText: { fontSize: px(9), lineHeight: px(13), fontWeight: '900', color: hues.brown[700] },
    tray: {
      ...box(px, 0, 702, 576, 203),
      borderTopLeftRadius: px(30),
      borderTopRightRadius: px(30),
      overflow: 'hidden',
      borderTopWidth: px(3),
      borderColor: 'rgba(255, 255, 255, 0.35)',
    },
    chipTray: {
      ...box(px, 16, 708, 544, 88),
      borderRadius: px(16),
      backgroundColor: 'rgba(0, 0, 0, 0.26)',
    },
    prompt: {
      ...box(px, 44, 676, 488, 26),
      ...middle,
      borderRadius: px(13),
      backgroundColor: 'rgba(10, 4, 40, 0.82)',
    },
    promptText: { fontSize: font(16), lineHeight: px(24), fontWeight: '700', color: hues.gold[200] },
    panel: {
      ...box(px, 16, 802, 258, 52),
      alignItems: 'flex-start',
      justifyContent: 'center',
      paddingHorizontal: px(16),
      borderRadius: px(12),
      borderWidth: 1,
      borderColor: 'rgba(255, 255, 255, 0.16)',
      backgroundColor: 'rgba(0, 0, 0, 0.34)',
    },
    rightPanel: { left: px(302) },
    panelLabel: { fontSize: font(15), lineHeight: px(20), fontWeight: '700', color: '#d8ccff' },
    panelSum: {
      fontSize: font(22),
      lineHeight: px(28),
      fontWeight: '900',
      fontVariant: ['tabular-nums'],
      color: hues.white,
    },
    balance: { color: hues.yellow[300] },
    plus: {
      ...box(px, 214, 806, 44, 44),
      ...middle,
      borderRadius: px(22),
      overflow: 'hidden',
    },
    plusText: { fontSize: px(30), lineHeight: px(40), fontWeight: '900', color: '#5a3000' },
    error: {
      position: 'absolute',
      left: px(44),
      top: px(640),
      width: px(488),
      minHeight: px(34),
      ...middle,
      paddingHorizontal: px(16),
      paddingVertical: px(6),
      borderRadius: px(17),
      borderWidth: 1.5,
      borderColor: '#ff8fb0',
      backgroundColor: 'rgba(110, 8, 34, 0.96)',
      boxShadow: '0px 6px 18px rgba(0, 0, 0, 0.5)',
    },
    errorText: { fontSize: font(14), fontWeight: '800', textAlign: 'center', color: hues.white },
    icon: {
      position: 'absolute',
      top: px(22),
      width: px(40),
      height: px(40),
      ...middle,
      borderRadius: px(20),
      borderWidth: 1,
      borderColor: 'rgba(255, 255, 255, 0.35)',
      backgroundColor: '#6d3fe0',
    },

    tile: { position: 'absolute', ...middle },
    tilePicture: { position: 'absolute', top: '10%' },
    multiplier: {
      position: 'absolute',
      bottom: 0,
      fontWeight: '900',
      color: hues.white,
      textShadowColor: 'rgba(0, 10, 60, 0.9)',
      textShadowOffset: { width: 0, height: 1 },
      textShadowRadius: 3,
    },
    stake: {
      position: 'absolute',
      top: px(-6),
      right: px(-10),
      flexDirection: 'row',
      alignItems: 'center',
      gap: 3,
      paddingLeft: 2,
      paddingRight: 6,
      paddingVertical: 2,
      borderRadius: 10,
      borderWidth: 1,
      borderColor: hues.sky[300],
      backgroundColor: 'rgba(8, 12, 44, 0.94)',
    },
    stakeText: { fontSize: 9, lineHeight: 14, fontWeight: '900', color: hues.white },
    hot: {
      position: 'absolute',
      top: -11,
      alignSelf: 'center',
      paddingHorizontal: px(8),
      borderRadius: px(10),
      backgroundColor: hues.red[600],
      boxShadow: glow('rgba(255, 100, 20, 0.9)', px(10)),
    },
    hotText: { fontSize: font(13), lineHeight: px(20), fontWeight: '900', color: hues.white },
    combo: { position: 'absolute', top: px(566), width: px(78), alignItems: 'center' },
    comboDisc: { width: px(70), height: px(70), borderRadius: px(35), ...middle },
    comboLabel: {
      ...middle,
      minWidth: px(70),
      height: px(22),
      marginTop: px(-8),
      paddingHorizontal: px(6),
      borderRadius: px(12),
      backgroundColor: '#4c2bb5',
    },
    comboText: { fontSize: font(14), lineHeight: px(20), fontWeight: '900', color: hues.white },
  }),
);

/**
 * Taken from the factory's result, so a style that is renamed or removed above shows up as a type
 * error in the pieces that receive these styles as a prop.
 */
export type BoardStyles = ReturnType<typeof boardStyles>;
