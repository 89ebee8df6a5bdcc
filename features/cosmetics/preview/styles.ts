import { StyleSheet } from 'react-native';
import { colors, fonts, hues, radii } from '@/ui/theme';

/** The margin on both sides of a preview. */
export const SIDE_MARGIN = 18;

/** Styles that the previews share. */
export const styles = StyleSheet.create({
  column: { alignItems: 'center', gap: 12 },
  name: { color: colors.text.primary, fontSize: 16, fontWeight: '700', textAlign: 'center' },
  line: {
    color: hues.gold[500],
    fontFamily: fonts.displaySemiBold,
    fontSize: 16,
    lineHeight: 23,
    textAlign: 'center',
  },
  note: { color: colors.text.secondary, fontSize: 12, lineHeight: 17, textAlign: 'center' },
  failure: { color: colors.status.danger, fontSize: 14, fontWeight: '700' },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 12,
    paddingVertical: 5,
    borderRadius: radii.pill,
    backgroundColor: 'rgba(255, 200, 77, 0.2)',
  },
  chipText: { color: hues.gold[500], fontSize: 12, fontWeight: '700' },
});
