/*
 * Draws a card with the gold of a launch and a sentence about who shares it. One flag, isSettled,
 * switches both the title and the sentence, so a forecast is never worded as a final result.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import { formatNumber } from '@/lib/formatters';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import type { RocketTierBoard } from './board-rules';

interface GoldPoolProps {
  /**
   * Supplies the same total in both states; only the wording around it changes.
   */
  board: RocketTierBoard;
  /** How many places can win gold. */
  places: number;
}

export function GoldPool({ board, places }: GoldPoolProps) {
  // The two counts serve different states. With 10 places and 7 recipients, the card says "up to
  // 10 contributors" before settlement and "7 eligible members" after it.
  const { isSettled, totalDistributed, numRecipients } = board;
  return (
    <LinearGradient colors={['#5a2aa8', hues.violet[950]]} style={styles.card}>
      <Text style={styles.title}>{isSettled ? 'SETTLED GOLD REWARDS' : 'PROJECTED GOLD POOL'}</Text>
      <View style={styles.row}>
        <CurrencyIcon type="gold" amount={totalDistributed} size={26} />
        <Text style={styles.amount}>{`${formatNumber(totalDistributed)} Gold`}</Text>
      </View>
      <Text style={styles.line}>
        {isSettled
          ? `Shared by ${numRecipients} eligible members!`
          : `To be shared by up to ${places} contributors!`}
      </Text>
    </LinearGradient>
  );
}

const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    paddingHorizontal: 12,
    paddingVertical: 10,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255, 211, 78, 0.35)',
  },
  title: { fontSize: 10.5, lineHeight: 15, fontWeight: '800', letterSpacing: 1, color: '#d9c8ff' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  amount: { fontFamily: fonts.displayBold, fontSize: 22, lineHeight: 32, color: hues.gold[400] },
  line: { fontSize: 11.5, lineHeight: 16, color: hues.lilac[300], textAlign: 'center' },
});
