/*
 * Draws the ladder of bounty tiers: a header with the count of cleared levels, then one card for
 * each tier. The same achieved level goes to each card, which compares it with its own level to
 * show itself as achieved, active or locked. Nothing is fetched or stored here, so a room that
 * moves up appears only when the caller renders again with new props.
 */
import { StyleSheet, View } from 'react-native';
import { formatNumber } from '@/lib/formatters';
import type { GenieTier } from '@/shared/wire/room-activity';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon } from '@/ui/icon';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';

interface MilestonesProps {
  /**
   * Levels must be unique, because each one is the React key of its card. Cards appear in the
   * order of this list, without sorting.
   */
  tiers: GenieTier[];
  /**
   * Levels up to and including this one count as reached, so 0 means none. The header prints it
   * over a fixed 20, which is plain text and doesn't follow the length of the tier list.
   */
  achievedLevel: number;
}

/** All tiers, and how many the room has reached this week. */
export const Milestones = ({ tiers, achievedLevel }: MilestonesProps) => (
  <>
    <View style={styles.header}>
      <View style={styles.titles}>
        <Text accessibilityRole="header" style={styles.title}>
          20 Target Milestones
        </Text>
        <Text style={styles.subtitle}>15% community return across all tiers</Text>
      </View>
      <Text style={styles.cleared}>{`${achievedLevel} / 20 Cleared`}</Text>
    </View>
    {tiers.map((tier) => (
      <TierCard key={tier.level} tier={tier} achievedLevel={achievedLevel} />
    ))}
  </>
);

/**
 * With an achieved level of 3, tiers 1 to 3 are achieved, tier 4 is active and tier 5 upwards is
 * locked. With 0, tier 1 is the active one.
 */
function TierCard({ tier, achievedLevel }: { tier: GenieTier; achievedLevel: number }) {
  // The defaults make a figure that is left out show as 0. They apply to undefined only, so a null
  // would get through to the formatter.
  const { level, targetTurnover = 0, maxPartners = 0, ownerCoinReward = 0, partnerCoinReward = 0 } = tier;
  const isAchieved = achievedLevel >= level;
  // Just one step above the achieved level, so this can't be true together with isAchieved, and
  // the two card styles are never mixed.
  const isActive = level === achievedLevel + 1;
  // In a style array the later entry wins, so the state styles must follow the base style. The
  // same holds for the owner and partner colours, which have to come after pillText.
  return (
    <View style={[styles.card, isAchieved && styles.achievedCard, isActive && styles.activeCard]}>
      <View style={styles.line}>
        <Text style={[styles.level, isAchieved && styles.achievedLevel]}>{`Lv ${level}`}</Text>
        <View style={styles.target}>
          <CurrencyIcon type="gold" amount={targetTurnover} size={11} />
          <Text numberOfLines={1} style={styles.targetText}>
            {formatNumber(targetTurnover)}
          </Text>
        </View>
        {isAchieved ? (
          <View style={styles.status}>
            <Icon name="checkmark-circle" size={15} color={hues.green[400]} />
            <Text style={[styles.statusText, { color: hues.green[300] }]}>Achieved</Text>
          </View>
        ) : isActive ? (
          <Text style={[styles.statusText, { color: hues.amber[300] }]}>Active Target</Text>
        ) : (
          <View style={styles.status}>
            <Icon name="lock-closed" size={13} color="rgba(255, 255, 255, 0.45)" />
            <Text style={styles.statusText}>Locked</Text>
          </View>
        )}
      </View>
      <View style={styles.divider} />
      <View style={styles.pills}>
        <View style={styles.pill}>
          <Icon name="people-outline" size={13} color={hues.violet[300]} />
          <Text style={styles.pillText}>{`Max ${maxPartners} Partners`}</Text>
        </View>
        <Text style={[styles.pill, styles.pillText, styles.owner]}>
          {`👑 Owner +${formatNumber(ownerCoinReward)}`}
        </Text>
        <Text style={[styles.pill, styles.pillText, styles.partner]}>
          {`🤝 Partner +${formatNumber(partnerCoinReward)}`}
        </Text>
      </View>
    </View>
  );
}

/**
 * Several labels here are Text elements with a background, and overflow 'hidden' is what clips
 * that background to the rounded corners on iOS. The minWidth of level keeps short labels such as
 * "Lv 1" from shrinking the chip, so the gold figures start at the same place while the label
 * fits. The flex of target pushes the status to the end of the row.
 */
const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 4 },
  titles: { flex: 1 },
  title: { fontFamily: fonts.displayBold, fontSize: 16, lineHeight: 23, color: hues.white },
  subtitle: { fontSize: 12, lineHeight: 17, color: '#c9bdea' },
  cleared: {
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: 12,
    overflow: 'hidden',
    backgroundColor: 'rgba(251, 191, 36, 0.18)',
    fontSize: 12,
    lineHeight: 17,
    fontWeight: '800',
    color: hues.amber[300],
  },
  card: {
    gap: 8,
    padding: 12,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(196, 181, 253, 0.18)',
    backgroundColor: 'rgba(76, 29, 149, 0.28)',
  },
  achievedCard: { borderColor: 'rgba(74, 222, 128, 0.5)', backgroundColor: 'rgba(22, 101, 52, 0.35)' },
  activeCard: {
    borderWidth: 1.5,
    borderColor: hues.amber[400],
    boxShadow: '0px 0px 14px rgba(251, 191, 36, 0.3)',
    ...gradient(diagonal(['rgba(251, 191, 36, 0.22)', 'rgba(109, 40, 217, 0.35)'])),
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  level: {
    minWidth: 48,
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderRadius: 10,
    overflow: 'hidden',
    backgroundColor: 'rgba(139, 92, 246, 0.45)',
    fontSize: 13,
    lineHeight: 18,
    fontWeight: '800',
    color: hues.white,
    textAlign: 'center',
  },
  achievedLevel: { backgroundColor: hues.amber[400], color: hues.brown[700] },
  target: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 4 },
  targetText: { flexShrink: 1, fontSize: 14, lineHeight: 20, fontWeight: '800', color: hues.white },
  status: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  statusText: { fontSize: 12, lineHeight: 17, fontWeight: '700', color: 'rgba(255, 255, 255, 0.55)' },
  divider: { height: 1, backgroundColor: 'rgba(255, 255, 255, 0.1)' },
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderRadius: 10,
    overflow: 'hidden',
    backgroundColor: 'rgba(0, 0, 0, 0.28)',
  },
  pillText: { fontSize: 11.5, lineHeight: 16, fontWeight: '700', color: '#ddd6fe' },
  owner: { color: hues.amber[300] },
  partner: { color: '#f5d0fe' },
});
