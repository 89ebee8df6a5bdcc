/*
 * Draws a gold icon and a formatted amount side by side; the size goes only to the icon and the
 * caller's style only to the text, so both must be chosen to match.
 */
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { formatNumber } from '@/lib/formatters';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Text } from '@/ui/text';

interface CoinsProps {
  amount: number;
  size: number;
  /** A sign before the amount, such as "+". */
  sign?: string;
  style?: StyleProp<TextStyle>;
}

export const Coins = ({ amount, size, sign = '', style }: CoinsProps) => (
  <View style={styles.row}>
    <CurrencyIcon type="gold" amount={amount} size={size} />
    <Text style={style}>{`${sign}${formatNumber(amount)}`}</Text>
  </View>
);

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center', gap: 4 } });
