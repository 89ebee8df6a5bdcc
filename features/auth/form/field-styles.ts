import { StyleSheet } from 'react-native';
import { ZefaTokens } from '@/ui/theme';
import { sized } from './auth-size';

/** Styles that all fields share: the label, and the box below it. */
export const fieldStyles = StyleSheet.create({
  field: { marginBottom: sized(10, 14) },
  label: {
    marginBottom: sized(4, 6),
    fontSize: 13,
    fontWeight: '600',
    color: ZefaTokens.colors.textSecondary,
  },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    height: sized(44, 50),
    borderRadius: 14,
    borderWidth: 1,
    borderColor: ZefaTokens.colors.borderGlass,
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
  },
});
