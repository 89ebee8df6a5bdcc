/*
 * Renders nothing for a missing pot, otherwise a circle with a currency picture and a small badge
 * that overlaps the circle's lower edge. The picture is either the given text or a `CurrencyIcon`.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { formatNumber } from '@/lib/formatters';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';

interface ChipStackProps {
  /**
   * The badge rounds to the nearest thousand, so 999 stays "999", 1499 becomes "1k" and 1500
   * becomes "2k". The accessibility label gets the unrounded amount.
   */
  amount: number;
  currencyType?: string;
  /** A text in place of the currency's picture. */
  currencyIcon?: string;
  /**
   * Diameter of the chip, from which the picture is scaled: at 28, an icon is 21 wide and a text
   * has font size 12.6. The badge keeps its own fixed size.
   */
  size?: number;
}

/** A chip with an amount below it. Amounts from 1000 on are shown in whole thousands. */
export const ChipStack = memo(function ChipStack({
  amount,
  currencyType = 'coins',
  currencyIcon,
  size = 28,
}: ChipStackProps) {
  // Written as a negated comparison so that NaN is caught along with zero and negative amounts.
  if (!(amount > 0)) return null;
  return (
    <View accessible accessibilityLabel={`${formatNumber(amount)} Gold`} style={styles.stack}>
      <View style={[styles.chip, { width: size, height: size, borderRadius: size / 2 }]}>
        {currencyIcon ? (
          <Text style={{ fontSize: size * 0.45 }}>{currencyIcon}</Text>
        ) : (
          <CurrencyIcon type={currencyType} size={size * 0.75} />
        )}
      </View>
      <View style={styles.badge}>
        <Text style={styles.amount}>
          {amount >= 1_000 ? `${Math.round(amount / 1_000)}k` : String(amount)}
        </Text>
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  stack: { alignItems: 'center' },
  chip: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderColor: hues.slate[200],
    backgroundColor: 'rgba(255, 255, 255, 0.15)',
    boxShadow: '0px 2px 5px rgba(0, 0, 0, 0.45)',
  },
  badge: {
    marginTop: -6,
    paddingHorizontal: 5,
    borderRadius: 7,
    borderWidth: 1,
    borderColor: hues.slate[200],
    backgroundColor: '#160B29',
  },
  amount: { fontSize: 9, lineHeight: 12, fontWeight: '900', color: hues.white },
});
