/*
 * Sums up the setup tasks from figures that `figuresOf` has already worked out, and computes
 * nothing itself. `isAllDone` alone switches the emoji, both texts and the card's look, while the
 * bar and the count line follow the task numbers.
 */
import { StyleSheet, View } from 'react-native';
import { formatNumber } from '@/lib/formatters';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { GoldBar } from '../parts/gold-bar';
import type { figuresOf } from './board';

/** The progress of all tasks, and their total reward. */
export function MilestoneCard({ figures }: { figures: ReturnType<typeof figuresOf> }) {
  // `isAllDone` is the server's own flag, not a comparison of the counts: 7 of 7 without the flag
  // fills the bar to 100% yet keeps the "Final Reward" title. With 3 of 7 done, `percent` is 43,
  // rounded from 42.86.
  const { completed, total, percent, isAllDone, totalGold, claimedGold } = figures;
  return (
    <View style={[styles.card, isAllDone && styles.doneCard]}>
      <View style={styles.top}>
        <Text style={styles.icon}>{isAllDone ? '✨' : '👑'}</Text>
        <View style={styles.texts}>
          <Text style={styles.title}>
            {isAllDone ? 'Grand Host Theme Unlocked!' : 'Final Reward: 3-Day Golden Stage Theme'}
          </Text>
          <Text style={styles.subtitle}>
            {isAllDone
              ? 'Congratulations! Golden Stage Spotlight room theme is unlocked for 3 days.'
              : `Finish all host setup quests to awaken ${formatNumber(totalGold)} Gold + 3-Day Theme!`}
          </Text>
        </View>
      </View>
      <GoldBar label="Completed" percent={percent} />
      <Text style={styles.count}>
        {`${completed}/${total} Completed · ${formatNumber(claimedGold)}/${formatNumber(totalGold)} Gold`}
      </Text>
    </View>
  );
}

/**
 * `doneCard` is applied after `card` and lists only what differs, so its gradient replaces the
 * first one while border and padding stay.
 */
const styles = StyleSheet.create({
  card: {
    gap: 8,
    padding: 12,
    borderRadius: 18,
    borderWidth: 1.5,
    borderColor: 'rgba(251, 191, 36, 0.55)',
    ...gradient(diagonal(['#3b0f7e', '#21094a'])),
  },
  doneCard: {
    ...gradient(diagonal([hues.purple[600], hues.violet[700]])),
    boxShadow: '0px 0px 18px rgba(192, 132, 252, 0.5)',
  },
  top: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  icon: { fontSize: 30, lineHeight: 40 },
  texts: { flex: 1, gap: 1 },
  title: { fontFamily: fonts.displayBold, fontSize: 15, lineHeight: 21, color: hues.gold[300] },
  subtitle: { fontSize: 12, lineHeight: 17, color: hues.lilac[100] },
  count: { fontSize: 12, lineHeight: 17, fontWeight: '700', color: hues.amber[200] },
});
