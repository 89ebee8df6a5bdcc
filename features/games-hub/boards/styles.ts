/*
 * Holds the look that the leaderboards share, as one style sheet and a table of medals for the
 * first three places. Screens combine the entries in style arrays, where later ones win: `first`,
 * `own` and `ownName` only override a few keys, so they must come after the base style. `MEDALS`
 * is indexed by place, counted from 0, and completes `pillar` with a border colour and a
 * background, while the height comes from the caller.
 */
import { StyleSheet } from 'react-native';
import { colors, fonts, hues, radii } from '@/ui/theme';

/**
 * Spread at the start of other styles, so that keys written after it add to it or override it. `as
 * const` keeps the literal types that style properties demand; without it, 'row' would widen to
 * `string` and no longer fit.
 */
const row = { flexDirection: 'row', alignItems: 'center' } as const;
/**
 * The first entry of `MEDALS` has the same colour as its edge, so the winner's text and pillar
 * match.
 */
const GOLD = colors.accent.brightGold;

/**
 * `podium` aligns its columns at the bottom, so pillars of different heights stand on one line and
 * lift their players: at 48, 34 and 24 the winner stands highest. `framed` adds 9 on each side, so
 * a picture of 64 takes up 82. `tabular-nums` gives digits equal widths, which keeps a running
 * countdown from shifting sideways. `overflow: 'hidden'` on `sheet` clips content at the rounded
 * corners. `fill` and `column` share out free space by `flex: 1`, so they need a parent with a
 * size of its own to divide.
 */
export const styles = StyleSheet.create({
  sheet: {
    height: '92%',
    borderTopLeftRadius: radii.xl,
    borderTopRightRadius: radii.xl,
    borderWidth: 1,
    borderBottomWidth: 0,
    borderColor: colors.border.gold,
    backgroundColor: colors.surface.ground,
    overflow: 'hidden',
  },
  header: { ...row, gap: 10, paddingHorizontal: 16, paddingTop: 16, paddingBottom: 10 },
  fill: { flex: 1 },
  titleRow: { ...row, gap: 8 },
  title: { flexShrink: 1, fontFamily: fonts.displayExtraBold, color: colors.text.bright },
  subtitle: { color: colors.text.soft },
  pill: {
    paddingHorizontal: 7,
    paddingVertical: 2,
    borderRadius: 9,
    backgroundColor: colors.status.dangerFill,
  },
  pillText: { fontSize: 9, fontWeight: '900', color: colors.text.bright },
  close: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 18,
    backgroundColor: colors.surface.strong,
  },

  tabs: { marginHorizontal: 16, marginBottom: 10 },
  prizes: {
    gap: 9,
    marginHorizontal: 16,
    marginBottom: 10,
    padding: 11,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: colors.border.gold,
  },
  prizeHead: { ...row, gap: 6 },
  prizeTitle: { flex: 1, fontWeight: '900', color: colors.text.gold },
  prizeNote: { ...row, gap: 4 },
  prizeNoteText: { fontSize: 11, fontWeight: '700', color: colors.text.soft, fontVariant: ['tabular-nums'] },
  prizeRow: { flexDirection: 'row', gap: 7 },
  prize: { flex: 1, alignItems: 'center', gap: 2, paddingVertical: 6, borderRadius: 12, borderWidth: 1 },
  prizePlace: { fontSize: 11, fontWeight: '800', color: colors.text.bright },
  prizeAmount: { ...row, gap: 3 },
  prizeText: { fontSize: 12, fontWeight: '900', color: colors.text.bright },

  body: { paddingHorizontal: 16, paddingBottom: 16, gap: 8 },
  podium: { flexDirection: 'row', alignItems: 'flex-end', minHeight: 180, marginBottom: 4 },
  column: { flex: 1, alignItems: 'center', gap: 3 },
  place: { fontSize: 12, fontWeight: '900', color: colors.text.soft, textAlign: 'center' },
  // Leaves room for avatar frames, which are larger than the pictures.
  framed: { margin: 9 },
  name: { maxWidth: 90, fontSize: 12, fontWeight: '700', color: colors.text.pale, textAlign: 'center' },
  first: { color: GOLD, fontWeight: '900' },
  score: { ...row, justifyContent: 'center', gap: 4 },
  scoreText: { fontSize: 12, fontWeight: '800', color: colors.text.pale },
  pillar: {
    width: '88%',
    marginTop: 3,
    borderTopLeftRadius: 10,
    borderTopRightRadius: 10,
    borderWidth: 1,
    borderBottomWidth: 0,
  },
  chip: {
    ...row,
    gap: 3,
    paddingHorizontal: 8,
    paddingVertical: 2,
    borderRadius: 10,
    backgroundColor: colors.surface.gold,
  },
  chipText: { fontSize: 11, fontWeight: '900', color: colors.text.gold },

  row: {
    ...row,
    gap: 10,
    padding: 10,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: colors.border.subtle,
    backgroundColor: colors.surface.faint,
  },
  own: { borderColor: colors.accent.gold, backgroundColor: colors.surface.gold },
  rank: { minWidth: 30, fontSize: 13, fontWeight: '800', color: colors.text.quiet },
  rowName: { fontSize: 14, fontWeight: '700', color: colors.text.pale },
  ownName: { color: colors.accent.gold, fontWeight: '900' },
  rowLine: { fontSize: 11, color: colors.text.quiet },

  standing: {
    ...row,
    gap: 16,
    marginHorizontal: 16,
    marginTop: 8,
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: colors.border.gold,
  },
  standingLabel: { fontSize: 11, fontWeight: '700', color: colors.text.soft },
  standingRank: {
    fontFamily: fonts.displayExtraBold,
    fontSize: 20,
    lineHeight: 25,
    color: colors.accent.gold,
  },
  figure: { alignItems: 'flex-end' },
  figureText: { fontSize: 15, fontWeight: '900', color: colors.text.bright },

  message: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 10, padding: 32 },
  messageTitle: { fontSize: 16, fontWeight: '800', color: colors.text.bright, textAlign: 'center' },
  messageText: { fontSize: 13, lineHeight: 19, color: colors.text.quiet, textAlign: 'center' },
});

/** Emoji, border colour and background of the first three places. */
export const MEDALS = [
  { emoji: '🥇', edge: colors.accent.brightGold, tint: 'rgba(250, 204, 21, 0.22)' },
  { emoji: '🥈', edge: hues.slate[300], tint: 'rgba(203, 213, 225, 0.16)' },
  { emoji: '🥉', edge: '#d9904f', tint: 'rgba(217, 144, 79, 0.2)' },
] as const;
