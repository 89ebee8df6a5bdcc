/*
 * Renders a heading with a friend counter above a horizontal strip of cards, one for each
 * milestone. The strip holds no state: the invited total, the claimed counts and the busy flag
 * come in as props, and each card works out from them whether it is claimed, ready or locked. A
 * press on a ready card hands its count to onClaim, and the card changes only when the parent
 * passes new props.
 */
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';
import type { RecruiterMilestone } from '@/shared/wire/invites';
import { Icon } from '@/ui/icon';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { badgeOf, shortGold } from '../invite-rules';
import { styles as shared } from './styles';

/**
 * Caps only the counter in the heading: 30 invited friends read "25 / 25 Friends". The cards
 * compare against the uncapped total.
 */
const MAX_FRIENDS = 25;

interface MilestonesProps {
  milestones: RecruiterMilestone[];
  /**
   * Holds the counts of claimed milestones, not their positions in the list.
   */
  claimed: number[];
  totalInvited: number;
  /**
   * One flag serves the whole row: while it is true, every ready card is disabled and shows a
   * spinner.
   */
  isBusy: boolean;
  onClaim: (count: number) => void;
}

/**
 * The total is taken out by name because the heading needs it too. The rest travels to the cards
 * as one bundle, so a prop added to MilestonesProps reaches them without a change here. The count
 * is the React key and must be unique in the list.
 */
export const Milestones = ({ milestones, totalInvited, ...card }: MilestonesProps) => (
  <View style={styles.part}>
    <View style={styles.head}>
      <Text accessibilityRole="header" style={[shared.section, styles.title]}>
        Recruiter Milestones
      </Text>
      <Text style={styles.counter}>{`${Math.min(totalInvited, MAX_FRIENDS)} / ${MAX_FRIENDS} Friends`}</Text>
    </View>
    <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.row}>
      {milestones.map((milestone) => (
        <Milestone key={milestone.count} milestone={milestone} totalInvited={totalInvited} {...card} />
      ))}
    </ScrollView>
  </View>
);

type MilestoneProps = Omit<MilestonesProps, 'milestones'> & { milestone: RecruiterMilestone };

function Milestone({ milestone: { count, gold }, claimed, totalInvited, isBusy, onClaim }: MilestoneProps) {
  const { label, icon, color } = badgeOf(count);
  const isClaimed = claimed.includes(count);
  // Claimed wins over ready. With 5 invited, an unclaimed milestone of 5 is ready and one of 10 is
  // locked, showing "5/10".
  const isReady = !isClaimed && totalInvited >= count;
  // The badge's glow appends 66 to the colour as its alpha, about 40%, so badgeOf has to return a
  // six-digit hex colour.
  return (
    <View style={[styles.card, isReady && styles.ready, isClaimed && styles.claimed]}>
      <View style={styles.count}>
        <Icon name="people" size={12} color={hues.lilac[200]} />
        <Text style={styles.countText}>{count}</Text>
      </View>
      <View style={[styles.badge, { borderColor: color, boxShadow: `0px 0px 16px ${color}66` }]}>
        <Icon name={icon} size={27} color={color} />
      </View>
      <Text numberOfLines={1} style={styles.label}>
        {label}
      </Text>
      <Text style={styles.gold}>{`+${shortGold(gold)} Gold`}</Text>
      {isClaimed ? (
        <View style={styles.state}>
          <Icon name="checkmark-circle" size={15} color={colors.status.success} />
          <Text style={styles.claimedText}>Claimed</Text>
        </View>
      ) : isReady ? (
        <Pressable
          accessibilityLabel={`Claim ${label}`}
          disabled={isBusy}
          onPress={() => onClaim(count)}
          style={[styles.state, styles.claim]}
        >
          {isBusy ? (
            <ActivityIndicator size="small" color={hues.brown[700]} />
          ) : (
            <Text style={styles.claimText}>Claim</Text>
          )}
        </Pressable>
      ) : (
        <View style={styles.state}>
          <Icon name="lock-closed" size={13} color={colors.text.faint} />
          <Text style={styles.locked}>{`${totalInvited}/${count}`}</Text>
        </View>
      )}
    </View>
  );
}

/**
 * The strip's margin of -14 and the row's padding of 14 cancel out at rest, while scrolled cards
 * can run past the parent's padding. In a card's style array, ready and claimed come after card to
 * replace its border and gradient. The minimum height in state keeps the bottom row equally tall
 * for a button, a spinner or a plain text.
 */
const styles = StyleSheet.create({
  part: { gap: 10, marginHorizontal: -14 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 16 },
  title: { flex: 1 },
  counter: {
    paddingHorizontal: 10,
    borderRadius: 11,
    overflow: 'hidden',
    backgroundColor: 'rgba(255, 200, 77, 0.15)',
    color: hues.gold[500],
    fontSize: 11.5,
    lineHeight: 22,
    fontWeight: '800',
  },
  row: { gap: 9, paddingHorizontal: 14 },
  card: {
    width: 118,
    alignItems: 'center',
    gap: 5,
    paddingVertical: 11,
    paddingHorizontal: 8,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(192, 132, 252, 0.22)',
    ...gradient(diagonal(['#2a1550', '#170a30'])),
  },
  ready: { borderColor: 'rgba(255, 200, 77, 0.75)', ...gradient(diagonal(['#4a3010', '#231238'])) },
  claimed: { borderColor: 'rgba(61, 220, 132, 0.45)', ...gradient(diagonal(['#123a2a', '#170a30'])) },
  count: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 9,
    borderRadius: 10,
    backgroundColor: 'rgba(255, 255, 255, 0.1)',
  },
  countText: { color: hues.lilac[200], fontSize: 12, lineHeight: 20, fontWeight: '800' },
  badge: {
    width: 56,
    height: 56,
    alignItems: 'center',
    justifyContent: 'center',
    marginVertical: 3,
    borderRadius: 28,
    borderWidth: 2,
    backgroundColor: 'rgba(10, 4, 22, 0.55)',
  },
  label: { color: hues.white, fontSize: 12.5, lineHeight: 17, fontWeight: '700' },
  gold: { color: hues.gold[500], fontSize: 12, lineHeight: 17, fontWeight: '800' },
  state: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    alignSelf: 'stretch',
    minHeight: 32,
  },
  claim: { borderRadius: 16, ...gradient(diagonal([hues.gold[100], hues.gold[700], hues.amber[500]])) },
  claimText: { color: hues.brown[700], fontSize: 13, lineHeight: 18, fontWeight: '900' },
  claimedText: { color: colors.status.success, fontSize: 12, lineHeight: 17, fontWeight: '800' },
  locked: { color: '#a99bc9', fontSize: 12, lineHeight: 17, fontWeight: '700' },
});
