/*
 * Gives the cards, headings and rows of the promotion one common look, over which the other parts
 * lay their own styles. In a style array firstRow must follow row, since it takes away the
 * dividing line and most of the space above.
 */
import { StyleSheet } from 'react-native';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { fonts, hues } from '@/ui/theme';

export const styles = StyleSheet.create({
  card: {
    gap: 10,
    padding: 15,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'rgba(143, 196, 255, 0.2)',
    ...gradient(diagonal(['#23155a', '#130a30'])),
  },
  heading: { color: hues.white, fontFamily: fonts.displayBold, fontSize: 16, lineHeight: 22 },
  text: { color: hues.lilac[400], fontSize: 13, lineHeight: 19 },
  empty: { paddingVertical: 26, color: '#a99bc9', fontSize: 13.5, lineHeight: 20, textAlign: 'center' },
  row: { gap: 8, paddingVertical: 11, borderTopWidth: 1, borderColor: 'rgba(255, 255, 255, 0.07)' },
  firstRow: { borderTopWidth: 0, paddingTop: 2 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 9 },
});
