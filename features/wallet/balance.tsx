// What somebody owns, wherever it is shown. A balance that is not known yet is not 0.
import { useTranslation } from 'react-i18next';
import { Pressable, type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { useWallet, type WalletBalances } from '@/hooks/use-wallet';
import { formatNumber } from '@/lib/formatters';
import { retryFailedLoads } from '@/lib/query-client';
import { Icon } from '@/ui/icon';
import { Skeleton } from '@/ui/primitives/skeleton';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';

/** What is longer gets smaller figures, so that all of them can be read. */
const FULL_SIZE_LENGTH = 10;

export function Balance({ of, style }: { of: keyof WalletBalances; style: StyleProp<TextStyle> }) {
  const { isKnown, error, [of]: value } = useWallet();
  const { fontSize = 16, lineHeight = fontSize * 1.4 } = StyleSheet.flatten(style);
  if (!isKnown && !error)
    return <Skeleton width="75%" height={fontSize} style={{ marginVertical: (lineHeight - fontSize) / 2 }} />;
  const text = isKnown ? formatNumber(value) : '—';
  return (
    <Text
      numberOfLines={1}
      adjustsFontSizeToFit
      style={[style, { fontSize: fontSize * Math.min(1, FULL_SIZE_LENGTH / text.length) }]}
    >
      {text}
    </Text>
  );
}

/** Beside balances that could not be loaded; nothing otherwise. */
export function WalletFailure() {
  const { t } = useTranslation('common');
  const { isKnown, error } = useWallet();
  if (isKnown || !error) return null;
  return (
    <Pressable accessibilityRole="button" onPress={retryFailedLoads} style={styles.failure}>
      <Icon name="warning" size={16} color={colors.status.danger} />
      <Text style={styles.text}>{t('unableToLoad')}</Text>
      <Text style={styles.again}>{t('tryAgain')}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  failure: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: 14,
    borderRadius: 14,
    backgroundColor: 'rgba(255, 77, 77, 0.12)',
  },
  text: { fontSize: 13.5, lineHeight: 19, color: colors.text.primary },
  again: { fontSize: 13.5, lineHeight: 19, fontWeight: '800', color: colors.accent.gold },
});
