import { StyleSheet } from 'react-native';
import { formatNumber } from '@/lib/formatters';
import { Text } from '@/ui/text';
import { MAX_FONT_SCALE_MULTIPLIER } from '../game-scale';

/** Shows the stake and the profit of a win, because the list of top earners below it shows profits. */
export const StakeLine = ({ payout, bet }: { payout: number; bet: number }) => {
  if (payout <= 0 || bet <= 0) return null;
  const profit = payout - bet;
  return (
    <Text
      accessibilityLiveRegion="polite"
      maxFontSizeMultiplier={MAX_FONT_SCALE_MULTIPLIER}
      numberOfLines={1}
      style={styles.line}
    >
      {`Stake ${formatNumber(bet)} · Profit ${profit > 0 ? '+' : ''}${formatNumber(profit)}`}
    </Text>
  );
};

const styles = StyleSheet.create({
  line: { fontSize: 13, lineHeight: 18, fontWeight: '700', textAlign: 'center', color: '#d9d3ff' },
});
