/*
 * Holds the text and box styles that the role, ban and dossier modals have in common. They import
 * it as `shared` beside their own `styles`, so a change here reaches all three.
 */
import { StyleSheet } from 'react-native';
import { hues } from '@/ui/theme';

/**
 * `chosenText` carries only the colour and weight that differ from `choiceText`, so it needs to be
 * laid over it. `minHeight` in `choice` lets a label of two lines grow the box.
 */
export const styles = StyleSheet.create({
  waiting: { alignItems: 'center', gap: 10, padding: 30 },
  target: { gap: 1, padding: 11, borderRadius: 13, backgroundColor: 'rgba(255, 255, 255, 0.06)' },
  name: { color: hues.white, fontSize: 15, lineHeight: 21, fontWeight: '800' },
  fact: { color: hues.lilac[700], fontSize: 12, lineHeight: 17 },
  label: { color: hues.lilac[100], fontSize: 13, lineHeight: 18, fontWeight: '800' },
  row: { flexDirection: 'row', gap: 8 },
  choice: {
    flexGrow: 1,
    flexShrink: 1,
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 42,
    paddingHorizontal: 6,
    borderRadius: 12,
    borderWidth: 1.5,
    borderColor: 'rgba(255, 255, 255, 0.12)',
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  choiceText: {
    color: hues.lilac[200],
    fontSize: 12.5,
    lineHeight: 17,
    fontWeight: '700',
    textAlign: 'center',
  },
  chosenText: { color: hues.white, fontWeight: '800' },
  buttonText: { color: hues.white, fontSize: 13.5, lineHeight: 19, fontWeight: '800', textAlign: 'center' },
});
