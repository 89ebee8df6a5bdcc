/*
 * Works out the size of the betting stage from the window width and holds the styles of the game
 * sheet. computeStage gives the width, the tile size and the tile centres, while the style factory
 * lets flexbox place the same tiles. The two agree only through GAP, PADDING and
 * MIDDLE_ROW_HEIGHT, used unscaled on both sides, so a number changed on one side alone would move
 * the computed centres off the drawn tiles.
 */
import { StyleSheet } from 'react-native';
import { perScale } from '@/ui/per-scale';
import { hues, radii } from '@/ui/theme';

/**
 * Stands between tiles in a row and between the three rows, so computeStage counts it three times
 * across and twice down.
 */
const GAP = 6;
/**
 * Distance from the outer edge of the stage to the tiles, border included. The stage style has a
 * border of 2.5 and so a padding of PADDING - 2.5, which adds up to 12 again; a thicker border
 * needs the same amount taken off there.
 */
const PADDING = 12;
/**
 * From a window of about 667 (640 / 0.96) the stage stops growing, and the tiles stay at 149.5.
 */
const WIDEST_STAGE = 640;

export interface StageLayout {
  width: number;
  tileSize: number;
  /** Centre of a fruit, relative to the stage. */
  centreOf: (fruit: number) => { x: number; y: number };
}

/** Height of the row with the timer and the combos. */
export const MIDDLE_ROW_HEIGHT = 62;

/** Two rows of four fruits, with the timer in between. */
export function computeStage(windowWidth: number): StageLayout {
  const width = Math.min(0.96 * windowWidth, WIDEST_STAGE);
  // Four tiles share what is left after two paddings and three gaps: a window of 400 gives a width
  // of 384 and tiles of (384 - 24 - 18) / 4 = 85.5. The floor of 48 takes over once the stage is
  // narrower than 234.
  const tileSize = Math.max(48, (width - 2 * PADDING - 3 * GAP) / 4);
  return {
    width,
    tileSize,
    // Fruits 0 to 3 form the top row and 4 to 7 the bottom one; the remainder by 4 is the column.
    // The lower row is pushed down by a tile, the middle row and the gaps on both sides of it.
    // With tiles of 85.5, fruit 5 lies at x = 12 + 91.5 + 42.75 = 146.25 and y = 12 + 42.75 + 85.5
    // + 62 + 12 = 214.25.
    centreOf: (fruit) => ({
      x: PADDING + (fruit % 4) * (tileSize + GAP) + tileSize / 2,
      y: PADDING + tileSize / 2 + (fruit < 4 ? 0 : tileSize + MIDDLE_ROW_HEIGHT + 2 * GAP),
    }),
  };
}

/**
 * `as const` keeps the values as literal types. Widened to string, they would no longer fit React
 * Native's style types once spread into StyleSheet.create.
 */
const middle = { alignItems: 'center', justifyContent: 'center' } as const;

/**
 * Only sizes wrapped in px or font are scaled; the plain numbers stay fixed, among them those that
 * computeStage relies on. Some values depend on one another: fill, gloss and ribbon have a radius
 * of 14 because they lie inside the tile's border of 2 and radius of 16. A lit tile grows by 9
 * percent and glows past its edge, so its zIndex lifts it over its neighbours, and the tooltip's
 * higher one puts it above both.
 */
export const getFruitSlotModalStyles = perScale((px, font) =>
  StyleSheet.create({
    frame: {
      flexGrow: 0,
      borderTopLeftRadius: radii.xl,
      borderTopRightRadius: radii.xl,
      boxShadow: '0px -6px 40px rgba(255, 140, 30, 0.45)',
    },
    sheet: {
      width: '100%',
      alignItems: 'center',
      gap: px(10),
      paddingTop: px(12),
      borderTopLeftRadius: radii.xl,
      borderTopRightRadius: radii.xl,
      borderTopWidth: 2,
      borderColor: '#ffb52e',
      overflow: 'hidden',
      backgroundColor: '#2b0d06',
    },
    header: {
      width: '100%',
      flexDirection: 'row',
      alignItems: 'center',
      gap: px(8),
      paddingHorizontal: px(12),
    },
    icon: {
      ...middle,
      width: 30,
      height: 30,
      borderRadius: 15,
      borderWidth: 1,
      borderColor: 'rgba(255, 210, 120, 0.6)',
      backgroundColor: '#8a3412',
    },
    banner: { flex: 1, alignItems: 'center' },
    jackpot: {
      fontSize: font(21),
      lineHeight: font(21) * 1.2,
      fontWeight: '900',
      letterSpacing: 2,
      color: '#ffd95a',
      textShadowColor: '#ff5a00',
      textShadowOffset: { width: 0, height: 1 },
      textShadowRadius: 8,
    },
    jackpotPill: {
      ...middle,
      maxWidth: 220,
      minWidth: px(180),
      paddingHorizontal: px(14),
      borderRadius: 20,
      borderWidth: 2,
      borderColor: '#ffc933',
      backgroundColor: '#1a0602',
      boxShadow: '0px 0px 14px rgba(255, 180, 40, 0.6)',
    },
    jackpotSum: {
      fontSize: font(22),
      lineHeight: font(22) * 1.35,
      fontWeight: '900',
      fontVariant: ['tabular-nums'],
      color: '#fff3c4',
    },
    error: {
      width: '94%',
      padding: px(10),
      borderRadius: radii.md,
      backgroundColor: '#c81e1e',
    },
    errorText: { fontSize: font(15), fontWeight: '800', textAlign: 'center', color: hues.white },
    results: { width: '94%', flexDirection: 'row', alignItems: 'center', gap: px(8) },
    resultsLabel: { fontSize: font(15), fontWeight: '800', color: '#ffe0a0' },
    badges: { gap: 5, paddingEnd: 12 },
    badge: {
      ...middle,
      width: 28,
      height: 28,
      borderRadius: 14,
      backgroundColor: 'rgba(255, 210, 120, 0.16)',
    },
    newest: { borderWidth: 2, borderColor: '#ffc933' },
    hint: { fontSize: 9, lineHeight: 12, textAlign: 'center', color: '#ffc933' },

    stage: {
      gap: GAP,
      padding: PADDING - 2.5,
      borderWidth: 2.5,
      borderColor: '#ffc933',
      borderRadius: radii.xl,
      boxShadow: '0px 0px 26px rgba(255, 170, 40, 0.5)',
    },
    row: { flexDirection: 'row', gap: GAP },
    tile: { ...middle, borderRadius: 16, borderWidth: 2, borderColor: 'rgba(255, 255, 255, 0.45)' },
    fill: { ...StyleSheet.absoluteFill, borderRadius: 14 },
    gloss: {
      position: 'absolute',
      top: 0,
      left: 0,
      right: 0,
      height: '48%',
      borderTopLeftRadius: 14,
      borderTopRightRadius: 14,
      backgroundColor: 'rgba(255, 255, 255, 0.2)',
    },
    lit: {
      zIndex: 2,
      borderWidth: 3.5,
      borderColor: '#fffbe0',
      boxShadow: '0px 0px 26px 6px #ffd21f',
      transform: [{ scale: 1.09 }],
    },
    litVeil: { backgroundColor: 'rgba(255, 246, 160, 0.38)' },
    trailVeil: { backgroundColor: 'rgba(255, 190, 90, 0.16)' },
    off: { opacity: 0.6 },
    pressed: { transform: [{ scale: 0.94 }] },
    fruit: { marginTop: -14 },
    ribbon: {
      position: 'absolute',
      left: 0,
      right: 0,
      bottom: 0,
      alignItems: 'center',
      borderBottomLeftRadius: 14,
      borderBottomRightRadius: 14,
      backgroundColor: 'rgba(30, 6, 2, 0.72)',
    },
    pays: { fontSize: font(17), lineHeight: font(17) * 1.35, fontWeight: '900', color: hues.gold[400] },
    stake: {
      position: 'absolute',
      top: -5,
      right: -5,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 3,
      padding: 2,
      paddingRight: 6,
      borderRadius: 10,
      borderWidth: 1,
      borderColor: hues.gold[400],
      backgroundColor: '#1a0602',
    },
    stakeText: { fontSize: 11, lineHeight: 14, fontWeight: '900', color: hues.white },
    luckyTile: { height: MIDDLE_ROW_HEIGHT },
    luckyText: { fontSize: 9, lineHeight: 12, fontWeight: '900', textAlign: 'center', color: hues.white },
    isExplained: { borderColor: hues.white, borderWidth: 3 },

    led: {
      flex: 1,
      height: MIDDLE_ROW_HEIGHT,
      alignItems: 'center',
      justifyContent: 'space-between',
      paddingVertical: 5,
      borderRadius: 14,
      borderWidth: 2,
      borderColor: '#7a3a12',
      backgroundColor: '#0c0302',
    },
    bulbs: { flexDirection: 'row', justifyContent: 'space-around', width: '94%' },
    bulb: { width: 6, height: 6, borderRadius: 3, backgroundColor: '#5a2408' },
    shining: { backgroundColor: hues.gold[400], boxShadow: '0px 0px 6px 1px #ff9a1f' },
    display: { flexDirection: 'row', alignItems: 'center', gap: 10 },
    caption: { fontSize: 10, lineHeight: 13, fontWeight: '900', letterSpacing: 0.6, color: '#ff9a4a' },
    digits: {
      fontFamily: 'monospace',
      fontSize: 26,
      lineHeight: 31,
      fontWeight: '900',
      color: '#ff4a2a',
      textShadowColor: '#ff2a00',
      textShadowOffset: { width: 0, height: 0 },
      textShadowRadius: 10,
    },

    tooltip: {
      position: 'absolute',
      zIndex: 5,
      width: '78%',
      gap: 4,
      padding: 12,
      borderRadius: 14,
      backgroundColor: '#fff6dc',
      boxShadow: '0px 6px 20px rgba(0, 0, 0, 0.55)',
    },
    pointer: {
      position: 'absolute',
      top: -7,
      width: 14,
      height: 14,
      backgroundColor: '#fff6dc',
      transform: [{ rotate: '45deg' }],
    },
    tooltipTitle: { fontSize: 15, fontWeight: '900', color: '#7a2a00' },
    tooltipText: { fontSize: 13, lineHeight: 18, color: '#4a1c00' },

    tray: {
      width: '94%',
      flexDirection: 'row',
      justifyContent: 'space-between',
      padding: 5,
      borderRadius: 18,
      borderWidth: 1,
      borderColor: 'rgba(255, 200, 90, 0.35)',
      backgroundColor: 'rgba(0, 0, 0, 0.38)',
    },
    chip: { ...middle, flex: 1, height: 54 },
    chosen: {
      position: 'absolute',
      width: 54,
      height: 54,
      borderRadius: 27,
      backgroundColor: '#ffb81f',
      boxShadow: '0px 0px 14px #ffa31f',
    },
    figures: {
      width: '94%',
      flexDirection: 'row',
      justifyContent: 'space-between',
      gap: 12,
      paddingHorizontal: px(14),
      paddingVertical: px(8),
      borderRadius: 16,
      backgroundColor: 'rgba(255, 190, 90, 0.12)',
    },
    figureLabel: { fontSize: font(13), color: '#e8b888' },
    figure: { flexDirection: 'row', alignItems: 'center', gap: 5 },
    sum: {
      fontSize: font(20),
      lineHeight: font(20) * 1.35,
      fontWeight: '900',
      fontVariant: ['tabular-nums'],
      color: hues.yellow[300],
    },
    atStart: { alignItems: 'flex-start' },
    atEnd: { alignItems: 'flex-end' },
    winnings: { color: '#7ef29a' },
  }),
);

/**
 * Derived from the factory, so a style renamed or removed above shows up as a type error in the
 * components that use it.
 */
export type FruitStyles = ReturnType<typeof getFruitSlotModalStyles>;
