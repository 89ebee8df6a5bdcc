/*
 * Draws the card with the viewer's own result: the label and rank line on one side, and a pill
 * with an amount on the other. The two sides are decided separately, the first by whether there is
 * a rank and the second by the coins won and then the coins spent. Winning also turns the card and
 * its label green.
 */
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import type { MyRocketStanding } from './board-rules';
import { Coins } from './coins';

/** The viewer's own rank and winnings. */
export function StandingCard({ standing }: { standing: MyRocketStanding }) {
  // A null rank means the viewer has no place yet, and the card then invites them to gift instead
  // of showing a rank line.
  const { rank, coinsSpent, coinsWon, isSettled, label } = standing;
  // Winnings take precedence over spending in the pill. With 500 won and 2,000 spent, the pill
  // shows the 500 with a plus sign; with 0 won and 2,000 spent it shows the 2,000 as
  // "Contributed"; with both at 0 it reads "0 Gold".
  const hasWon = coinsWon > 0;
  return (
    <View style={[styles.card, hasWon && styles.won]}>
      <View style={styles.text}>
        <Text style={[styles.label, hasWon && styles.green]}>{label}</Text>
        {rank !== null ? (
          <View style={styles.line}>
            <Text style={styles.small}>{`Rank #${rank} · Sent:`}</Text>
            <Coins amount={coinsSpent} size={16} style={styles.small} />
          </View>
        ) : (
          <Text style={styles.small}>Gift in this room to join Rocket King & claim rewards!</Text>
        )}
      </View>
      {hasWon ? (
        <View style={styles.side}>
          <View style={[styles.pill, styles.greenPill]}>
            <Coins amount={coinsWon} size={20} sign="+" style={[styles.amount, styles.green]} />
          </View>
          <Text style={styles.caption}>{isSettled ? 'Credited to Wallet' : 'Estimated Share'}</Text>
        </View>
      ) : coinsSpent > 0 ? (
        <View style={styles.side}>
          <View style={[styles.pill, styles.goldPill]}>
            <Coins amount={coinsSpent} size={16} style={styles.amount} />
          </View>
          <Text style={styles.caption}>Contributed</Text>
        </View>
      ) : (
        <View style={styles.pill}>
          <Text style={[styles.amount, styles.nothing]}>0 Gold</Text>
        </View>
      )}
    </View>
  );
}

/**
 * The green, won and nothing styles change only colours and are listed after the base style in
 * each array, because the later entry wins.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 12,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255, 211, 78, 0.35)',
    backgroundColor: 'rgba(255, 211, 78, 0.1)',
  },
  won: { borderColor: 'rgba(74, 222, 128, 0.45)', backgroundColor: 'rgba(34, 197, 94, 0.13)' },
  text: { flex: 1, gap: 2 },
  label: { fontSize: 14, fontWeight: '800', color: hues.gold[400] },
  green: { color: '#7df0a6' },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 5 },
  small: { fontSize: 12, lineHeight: 17, color: hues.lilac[300] },
  side: { alignItems: 'flex-end', gap: 3 },
  pill: {
    paddingHorizontal: 10,
    paddingVertical: 5,
    borderRadius: 14,
    backgroundColor: 'rgba(255, 255, 255, 0.1)',
  },
  greenPill: { backgroundColor: 'rgba(34, 197, 94, 0.2)' },
  goldPill: { backgroundColor: 'rgba(255, 211, 78, 0.18)' },
  amount: { fontSize: 14, lineHeight: 19, fontWeight: '900', color: hues.gold[400] },
  nothing: { color: '#a99ac9' },
  caption: { fontSize: 10.5, lineHeight: 14, color: hues.lilac[600] },
});
