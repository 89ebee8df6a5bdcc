import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { formatNumber } from '@/lib/formatters';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';

interface AmountProps {
  amount: number;
  size?: number;
  style?: StyleProp<TextStyle>;
}

export const Amount = ({ amount, size = 14, style }: AmountProps) => (
  <View style={styles.row}>
    <CurrencyIcon type="gold" amount={amount} size={size} />
    <Text numberOfLines={1} style={[styles.text, style]}>
      {formatNumber(amount)}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  text: {
    color: hues.gold[500],
    fontSize: 12,
    lineHeight: 17,
    fontWeight: '800',
    fontVariant: ['tabular-nums'],
  },
});
