/*
 * Builds two style sheets for the top of a room: one for the header bar with room card and
 * actions, one for the row of statistics and voice state beneath the name. Each is a function
 * wrapped in `perScale`, which supplies `px` for lengths and `font` for text sizes. Numbers
 * written without either stay the same at every scale, as do the shared glass and rim colors.
 * Several sizes have a fixed lower limit, so that small screens keep usable buttons and readable
 * text.
 */
import { StyleSheet } from 'react-native';
import { gradient } from '@/ui/identity/gradient';
import { perScale } from '@/ui/per-scale';
import { colors, fonts, hues, radii, spacing, ZefaTokens } from '@/ui/theme';

const { gold } = colors.accent;
/**
 * Translucent, so the wallpaper shows through. Pills in both sheets share this fill and `RIM`, so
 * a change here affects them together.
 */
const GLASS = 'rgba(10, 6, 24, 0.5)';
const RIM = 'rgba(255, 255, 255, 0.14)';

/**
 * Sizes used in more than one place are computed once at the top, so that a circle's radius and a
 * glyph's line height follow the same scaled value.
 */
export const createRoomTopHeaderStyles = perScale((px, font) => {
  // Buttons never get smaller than 44: if `px(44)` gives 38, the result is 44, and if it gives 50,
  // it is 50.
  const touch = Math.max(44, px(44));
  // Half of this is the cover's corner radius, which makes it a circle: 36 gives a radius of 18.
  const cover = px(36);
  // Also the line height of the bookmark glyph, so that the glyph's single line fills the circle
  // from top to bottom.
  const toggle = px(22);
  // The constants keep the literal types that `StyleSheet.create` expects after spreading. A style
  // that needs another height must set it after the spread, as the lucky pocket pill does.
  const pill = {
    height: touch,
    flexDirection: 'row' as const,
    alignItems: 'center' as const,
  };
  // `unknown` hides by opacity, so the element keeps its space and the layout does not jump, and
  // it takes no touches while invisible. `bookmarked` and `bookmarkedGlyph` hold just the
  // differences from the plain button and glyph, so they have to come after those in a style
  // array.
  return StyleSheet.create({
    header: {
      flexDirection: 'row',
      alignItems: 'flex-start',
      justifyContent: 'space-between',
      gap: px(spacing.sm),
      paddingHorizontal: px(spacing.md),
      paddingBottom: px(spacing.xs),
      zIndex: 50,
      // Keeps white text readable on any wallpaper, also on an uploaded one.
      ...gradient(
        'linear-gradient(to bottom, rgba(8, 4, 20, 0.72), rgba(8, 4, 20, 0.5) 60%, rgba(8, 4, 20, 0))',
      ),
    },
    unknown: { opacity: 0, pointerEvents: 'none' },
    leftColumn: { flexShrink: 1, alignItems: 'flex-start', gap: px(6) },
    roomCardHeader: {
      flexDirection: 'row',
      alignItems: 'center',
      maxWidth: '100%',
      minHeight: touch,
      gap: px(8),
      paddingVertical: px(4),
      paddingStart: px(5),
      paddingEnd: px(8),
      borderRadius: radii.pill,
      borderWidth: 1,
      borderColor: RIM,
      backgroundColor: GLASS,
      boxShadow: '0px 4px 14px rgba(0, 0, 0, 0.35)',
    },
    roomInfo: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: px(8) },
    cover: {
      width: cover,
      height: cover,
      borderRadius: cover / 2,
      overflow: 'hidden',
      borderWidth: 1.5,
      borderColor: gold,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: ZefaTokens.colors.bgModalViolet,
    },
    coverLetter: {
      fontFamily: fonts.displayBold,
      fontSize: font(17),
      lineHeight: font(24),
      color: hues.white,
    },
    names: { flexShrink: 1 },
    nameRow: { flexDirection: 'row', alignItems: 'center', gap: px(4) },
    name: {
      flexShrink: 1,
      fontSize: font(12),
      lineHeight: font(12) + 5,
      fontWeight: '700',
      color: hues.white,
    },
    displayId: { fontSize: font(10), lineHeight: font(10) + 4, color: 'rgba(255, 255, 255, 0.6)' },
    bookmarkButton: {
      width: toggle,
      height: toggle,
      borderRadius: toggle / 2,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: gold,
    },
    bookmarked: { backgroundColor: 'rgba(255, 255, 255, 0.16)' },
    bookmarkGlyph: { fontSize: font(14), lineHeight: toggle, fontWeight: '900', color: hues.brown[800] },
    bookmarkedGlyph: { fontSize: font(11), color: gold },
    actions: { flexDirection: 'row', alignItems: 'center', gap: px(10) },
    luckyPocketPill: {
      ...pill,
      height: px(34),
      paddingHorizontal: px(9),
      gap: px(4),
      borderRadius: radii.pill,
      borderWidth: 1,
      borderColor: ZefaTokens.colors.gold,
      backgroundColor: 'rgba(185, 28, 28, 0.85)',
      boxShadow: '0px 0px 12px rgba(250, 204, 21, 0.45)',
    },
    luckyPocketText: { fontSize: font(11), lineHeight: font(11) + 5, fontWeight: '800', color: '#fff5cf' },
    audiencePill: { ...pill },
    audienceText: {
      fontSize: font(15),
      lineHeight: font(15) + 6,
      fontWeight: '700',
      color: hues.white,
      fontVariant: ['tabular-nums'],
      textShadowColor: 'rgba(0, 0, 0, 0.6)',
      textShadowOffset: { width: 0, height: 1 },
      textShadowRadius: 3,
    },
    settingsBtn: { width: touch, height: touch, alignItems: 'center', justifyContent: 'center' },
    closeRoomButton: { width: touch, height: touch, alignItems: 'center', justifyContent: 'center' },
    closeGlyph: { fontSize: font(20), lineHeight: font(20) + 6, fontWeight: '600', color: hues.white },
  });
});

/**
 * The pills here share one height, `px(24)`. The champion's face and name subtract 2 from it for
 * the upper and lower border, so a change of the height must be made in all three places.
 */
export const createRoomHeaderStatsAndVoiceStyles = perScale((px, font) => {
  // Unlike the pill of the header sheet, this one includes border and fill. Styles that want other
  // colors, such as the retry button, override them after the spread.
  const pill = {
    flexDirection: 'row' as const,
    alignItems: 'center' as const,
    height: px(24),
    borderRadius: radii.pill,
    borderWidth: 1,
    borderColor: RIM,
    backgroundColor: GLASS,
  };
  // The row's padding of 5 is cancelled by its margin of -5: it clips 5 further out but takes no
  // extra height. In the champion pill, at a `px(24)` of 24, the inside is 22 high and the face
  // and the name's line are 22 too, so a name that wraps falls entirely outside and is cut off. At
  // a `px(22)` of 22 the pill can shrink to 54, and its shrink factor of 1000 against 1 makes it
  // give way almost alone before the voice pill does.
  return StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: px(6),
      overflow: 'hidden',
      // Space for the glow of the highest level, which is larger than its badge.
      paddingVertical: 5,
      marginVertical: -5,
    },
    trophyBtn: { ...pill, gap: px(3), paddingHorizontal: px(7) },
    trophyTotal: { fontSize: font(9), lineHeight: font(11), fontWeight: '800', color: gold },
    voicePill: {
      ...pill,
      flexShrink: 1,
      minWidth: px(72),
      // Below a certain size the text no longer shrinks with the screen, so the pill must not either.
      maxWidth: Math.max(110, px(125)),
      gap: px(5),
      paddingHorizontal: px(8),
    },
    voiceDot: { width: px(6), height: px(6), borderRadius: px(3) },
    voiceLabel: {
      flexShrink: 1,
      fontSize: font(10),
      lineHeight: font(10) + 5,
      color: 'rgba(255, 255, 255, 0.85)',
    },
    retryBtn: {
      ...pill,
      paddingHorizontal: px(9),
      borderColor: gold,
      backgroundColor: 'rgba(255, 200, 77, 0.2)',
    },
    retryText: { fontSize: font(10), lineHeight: font(10) + 5, fontWeight: '800', color: gold },
    championPill: {
      ...pill,
      // A name that doesn't fit wraps into a hidden second line: no name is better than one letter.
      flexWrap: 'wrap',
      justifyContent: 'center',
      overflow: 'hidden',
      // Shrinks before its neighbours, until only the face is left.
      flexShrink: 1000,
      minWidth: px(22) + 32,
      maxWidth: Math.max(116, px(120)),
      columnGap: px(3),
      paddingHorizontal: px(6),
      borderColor: 'rgba(255, 200, 77, 0.55)',
    },
    championCrown: { fontSize: font(10), lineHeight: font(10) + 5 },
    championFace: { flexDirection: 'row', alignItems: 'center', gap: px(2), height: px(24) - 2 },
    championName: {
      maxWidth: Math.max(62, px(60)),
      fontSize: font(10),
      lineHeight: px(24) - 2,
      fontWeight: '700',
      color: '#fff2cc',
    },
  });
});
