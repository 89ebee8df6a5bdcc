import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useWallet } from '@/hooks/use-wallet';
import { formatNumber } from '@/lib/formatters';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Skeleton } from '@/ui/primitives/skeleton';
import { Spoken } from '@/ui/spoken';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';

interface PriceProps {
  type: 'gold' | 'superCoins';
  amount: number;
  /** For example "Gold" or "SC". */
  unit?: string;
  size?: number;
  color?: string;
  /** The price without the rank's discount. */
  fullPrice?: number;
}

export const Price = ({ type, amount, unit = '', size = 14, color, fullPrice }: PriceProps) => (
  <View style={styles.row}>
    <CurrencyIcon type={type} amount={amount} size={size + 2} />
    {fullPrice !== undefined && (
      <Text style={[styles.fullPrice, { fontSize: size - 2 }]}>{formatNumber(fullPrice)}</Text>
    )}
    <Text
      numberOfLines={1}
      adjustsFontSizeToFit
      style={[
        styles.amount,
        { fontSize: size, color: color ?? (type === 'gold' ? hues.gold[300] : '#ffb86b') },
      ]}
    >
      {`${formatNumber(amount)} ${unit}`.trim()}
    </Text>
    {!unit && <Currency type={type} />}
  </View>
);

const Currency = ({ type }: Pick<PriceProps, 'type'>) => (
  <Spoken text={useTranslation('wallet').t(type === 'gold' ? 'gold' : 'superCoins')} />
);

/** The user's balance, written like a price. Shows a placeholder while it is unknown. */
export function Purse({ type, size = 14, unit, color }: Omit<PriceProps, 'amount' | 'fullPrice'>) {
  const { goldCoins, superCoins } = useWallet();
  const amount = type === 'gold' ? goldCoins : superCoins;
  if (amount === undefined) return <Skeleton width={64} height={size} />;
  return <Price type={type} amount={amount} size={size} color={color} unit={unit} />;
}

const styles = StyleSheet.create({
  row: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 4 },
  amount: { flexShrink: 1, fontWeight: '800' },
  fullPrice: { color: 'rgba(255, 255, 255, 0.5)', textDecorationLine: 'line-through' },
});
