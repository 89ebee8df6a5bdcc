/*
 * Holds the styles that invite parts share: a card frame, a section heading and body text. The
 * milestones heading extends section with its own flex.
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
    borderColor: 'rgba(192, 132, 252, 0.22)',
    ...gradient(diagonal(['#2a1550', '#170a30'])),
  },
  section: { color: hues.white, fontFamily: fonts.displayBold, fontSize: 17, lineHeight: 23 },
  text: { color: hues.lilac[400], fontSize: 13, lineHeight: 19 },
});
