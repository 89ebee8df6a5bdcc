/*
 * Sums up the room's bounty progress: its level, its turnover, a countdown, a bar and the target
 * of the next tier. The figures come from the status in the props, and only the countdown changes
 * by itself. The link at the bottom just calls back to the parent, which decides how to show the
 * milestones.
 */
import { StyleSheet, View } from 'react-native';
import { useEverySecond } from '@/hooks/use-every-second';
import { formatNumber } from '@/lib/formatters';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon } from '@/ui/icon';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { GoldBar } from '../parts/gold-bar';
import { getCountdownToSundayIST } from './countdown';
import { type BountyStatus, nextTierOf } from './progress';

/**
 * The status is partial, so each field may be absent and needs a fallback before use.
 */
interface ProgressCardProps {
  status: BountyStatus;
  onViewMilestones: () => void;
}

export function ProgressCard({ status, onViewMilestones }: ProgressCardProps) {
  // A status without figures shows as level 0 with no turnover and an empty bar.
  const { achievedLevel: level = 0, turnoverCoins: turnover = 0, progressPercent = 0 } = status;
  // Null selects the "Max Level" text in the footer. The status's own next tier comes first, and
  // otherwise the tier one above the achieved level is looked up in the ladder.
  const next = nextTierOf(status);
  const coins = formatNumber(turnover);
  // The bar takes its percentage from the status and doesn't compute it from the two amounts in
  // the footer. It is clamped to 0–100, so 130 fills the bar as 100 and -5 leaves it at 0.
  return (
    <View style={styles.card}>
      <View style={styles.top}>
        <View style={styles.texts}>
          <Text numberOfLines={1} style={styles.level}>
            {level > 0 ? `Level ${level} Room` : 'Level 0 (Unranked)'}
          </Text>
          <View style={styles.turnover}>
            <CurrencyIcon type="gold" amount={turnover} size={13} />
            <Text numberOfLines={2} style={styles.turnoverText}>{`${coins} Coins Turnover`}</Text>
          </View>
        </View>
        <Countdown />
      </View>
      <GoldBar label="Coins Turnover" percent={Math.min(100, Math.max(0, progressPercent))} />
      <View style={styles.foot}>
        <Text style={styles.next}>
          {next
            ? `${coins} / ${formatNumber(next.targetTurnover ?? 0)} (Next: Lv ${next.level})`
            : 'Max Level 20 Achieved! 🎉'}
        </Text>
        <Pressable hitSlop={10} onPress={onViewMilestones}>
          <Text style={styles.link}>View Milestones →</Text>
        </Pressable>
      </View>
    </View>
  );
}

/**
 * A component of its own, so that the hook's updates each second render this badge again and not
 * the whole card.
 */
function Countdown() {
  const text = useEverySecond(() => getCountdownToSundayIST());
  return (
    <View style={styles.badge}>
      <Icon name="time-outline" size={13} color={hues.amber[200]} />
      <Text style={styles.badgeText}>{text}</Text>
    </View>
  );
}

/**
 * The texts column takes the free width, so the badge beside it keeps its size. The footer wraps,
 * which moves the link to a second line when the target text is long.
 */
const styles = StyleSheet.create({
  card: {
    gap: 10,
    padding: 14,
    borderRadius: 18,
    borderWidth: 1.5,
    borderColor: 'rgba(251, 191, 36, 0.5)',
    ...gradient(diagonal([hues.violet[900], '#2a0e5c'])),
  },
  top: { flexDirection: 'row', alignItems: 'flex-start', gap: 8 },
  texts: { flex: 1, gap: 2 },
  level: { fontFamily: fonts.displayBold, fontSize: 18, lineHeight: 25, color: hues.white },
  turnover: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  turnoverText: { flexShrink: 1, fontSize: 12.5, lineHeight: 18, fontWeight: '700', color: hues.amber[300] },
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 8,
    paddingVertical: 4,
    borderRadius: 12,
    backgroundColor: 'rgba(0, 0, 0, 0.35)',
  },
  badgeText: { fontSize: 11.5, lineHeight: 16, fontWeight: '700', color: hues.amber[200] },
  foot: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 8, rowGap: 4 },
  next: { fontSize: 12, lineHeight: 17, color: hues.lilac[100] },
  link: { fontSize: 12, lineHeight: 17, fontWeight: '800', color: hues.amber[300] },
});
