// All members of the agency: who leads it, who is live, and what each has earned this month.

import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useRoomPresence } from '@/features/friends/use-room-presence';
import { UserRoomChip } from '@/features/friends/user-room-chip';
import { useGrowingList } from '@/hooks/use-growing-list';
import { AppAlert } from '@/lib/alert';
import { formatNumber } from '@/lib/formatters';
import type { AgencyMember } from '@/shared/wire/agency';
import type { RoomPresence } from '@/shared/wire/identity';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Avatar } from '@/ui/identity/avatar';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { LevelBadge } from '@/ui/identity/level-badges';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { AgencyFace } from '../parts/agency-face';
import { GOLD, LILAC, RED } from '../targets/colors';
import { earnedByMember, sortedMembers } from './earners';
import { PANEL_FRESH_MS, useAgencyDashboard } from './use-dashboard';
import { useRemoval } from './use-removal';

interface AgencyMembersTabProps {
  agencyId: string;
  myUserId?: string | null;
  /** Called before a profile or a room opens, so that a sheet can close itself. */
  onNavigate?: () => void;
}

/**
 * Sorts the dashboard's members, shows them through a growing list and joins in two more sources
 * by member id: this month's earnings and who is in a room. It also decides who may remove whom;
 * the cards only draw what they are given.
 */
export function AgencyMembersTab({ agencyId, myUserId, onNavigate }: AgencyMembersTabProps) {
  const { t } = useTranslation('agencies');
  const { data, isLoading, isError, isFetching, refetch } = useAgencyDashboard(agencyId, {
    staleTime: PANEL_FRESH_MS,
  });
  // One removal state serves the whole list, so while a removal is running the Remove buttons on
  // all cards are disabled.
  const removal = useRemoval(agencyId, { failure: ['Could not remove member', 'Please try again.'] });
  // Falls back to an empty list before the data arrives, because the hooks below need an argument
  // on every render. They must stay above the early returns, or the order of hooks would change
  // between renders.
  const members = data ? sortedMembers(data) : [];
  const shown = useGrowingList(members);
  // Asks about all members, not just the ones shown so far, so the request doesn't depend on how
  // far the list has grown.
  const presence = useRoomPresence(members.map(({ _id }) => String(_id)));
  if (isLoading) return <ActivityIndicator color={GOLD} style={styles.spinner} />;
  // A failed refresh replaces even an older list with the retry button, but the older list stays
  // visible while another attempt is under way. Below this check, data is present.
  if (!data || (isError && !isFetching))
    return (
      <Pressable onPress={() => void refetch()} style={styles.retry}>
        <Text style={styles.retryText}>Couldn't load your agency members. Tap to retry.</Text>
      </Pressable>
    );

  const { agency } = data;
  // Ids are compared as strings throughout, so both sides need String() wherever a new comparison
  // is added.
  const leaderId = String(agency.leaderId);
  // A missing myUserId becomes the text 'null' or 'undefined', which matches no real id. Such a
  // viewer gets the host's bonus text and no Remove buttons.
  const isLeader = leaderId === String(myUserId);
  // Covers everyone in the month's progress, not only the top five. Members without an entry are
  // read as 0 below.
  const earned = earnedByMember(data);
  // Only opens the question; the removal starts when the user confirms. The id is taken from the
  // card that was pressed, so a list that is sorted anew in the meantime doesn't change who is
  // removed.
  const remove = ({ _id, displayName, username }: AgencyMember) => {
    const question = t('confirmRemoveMemberBody', { name: displayName || username });
    AppAlert.alert('Remove member', question, [
      { text: 'Cancel', style: 'cancel' },
      { text: 'Remove', style: 'destructive', onPress: () => void removal.run(_id) },
    ]);
  };
  // The place follows the order of sortedMembers: the leader first, then by the total value of
  // gifts. It doesn't rank the monthly earnings shown on the card, so a leader who earned 0 is
  // still #1 above a member who earned 500. The header counts all members, even if fewer cards are
  // shown. A card gets onRemove only if the viewer leads the agency and the card isn't the
  // leader's own.
  return (
    <View style={styles.tab}>
      <View style={styles.hero}>
        <View style={styles.row}>
          <View style={styles.ring}>
            <AgencyFace agency={agency} size={64} />
          </View>
          <View style={styles.grow}>
            <Text numberOfLines={1} style={styles.title}>
              {agency.name}
            </Text>
            {agency.description ? (
              <Text numberOfLines={2} style={styles.note}>
                {agency.description}
              </Text>
            ) : null}
            <Text style={styles.count}>{`👥 ${members.length} members`}</Text>
          </View>
        </View>
        <Text style={styles.bonus}>
          {t(isLeader ? 'members_ownerTargetBonusDesc' : 'members_hostTargetBonusDesc')}
        </Text>
      </View>
      {shown.map((member, index) => (
        <MemberCard
          key={member._id}
          member={member}
          place={index + 1}
          earned={earned.get(String(member._id)) ?? 0}
          isLeader={String(member._id) === leaderId}
          isMe={String(member._id) === String(myUserId)}
          presence={presence[member._id]}
          onNavigate={onNavigate}
          onRemove={isLeader && String(member._id) !== leaderId ? () => remove(member) : undefined}
          isRemoving={removal.busy}
        />
      ))}
    </View>
  );
}

interface MemberCardProps {
  member: AgencyMember;
  /**
   * Counts from 1 and follows the list's order, not the earnings.
   */
  place: number;
  /**
   * Super Diamonds earned this month, with 0 for a member who has no entry.
   */
  earned: number;
  isLeader: boolean;
  isMe: boolean;
  /**
   * Undefined if the presence data has no entry for this member.
   */
  presence?: RoomPresence[string];
  onNavigate?: () => void;
  /**
   * Leaving it out hides the Remove button, so the card needs no rule of its own about
   * permissions.
   */
  onRemove?: () => void;
  /**
   * True during the removal of any member, not just this one.
   */
  isRemoving: boolean;
}

/**
 * The part that opens the profile and the side column are siblings. Pressing the room chip or
 * Remove therefore doesn't open the profile as well.
 */
function MemberCard(props: MemberCardProps) {
  const { member, place, earned, isLeader, isMe, presence, onNavigate, onRemove, isRemoving } = props;
  // A missing blue level is shown as 1, while a pink level that is missing or 0 gets no badge.
  const { _id, blueLevel, pinkLevel } = member;
  const name = member.displayName || member.username;
  // onNavigate comes first so that a sheet can start closing before the profile is pushed. The
  // room chip receives the same callback for joining a room.
  const openProfile = () => {
    onNavigate?.();
    router.push({ pathname: '/user/[id]', params: { id: _id } });
  };
  return (
    <View style={[styles.card, isLeader && styles.leaderCard]}>
      <Pressable accessibilityLabel={name} onPress={openProfile} style={styles.person}>
        <Text style={styles.place}>{`#${place}`}</Text>
        <View style={[styles.face, isLeader && styles.leaderFace]}>
          {isLeader && <Text style={styles.crown}>👑</Text>}
          <Avatar
            size={46}
            uri={member.avatarUrl}
            label={name}
            avatarFrame={member.avatarFrame}
            userId={_id}
          />
        </View>
        <View style={styles.grow}>
          <View style={styles.names}>
            <Text numberOfLines={1} style={styles.name}>
              {name}
            </Text>
            {isLeader && <Text style={[styles.badge, styles.leader]}>LEADER</Text>}
            {isMe && <Text style={[styles.badge, styles.me]}>You</Text>}
          </View>
          <View style={styles.levels}>
            <LevelBadge variant="blue" level={blueLevel ?? 1} size="xs" animated={false} />
            {!!pinkLevel && <LevelBadge variant="pink" level={pinkLevel} size="xs" animated={false} />}
          </View>
        </View>
      </Pressable>
      <View style={styles.side}>
        <View style={styles.earned}>
          <UserRoomChip presence={presence} onBeforeJoin={onNavigate} />
          <CurrencyIcon type="superDiamond" amount={earned} size={12} />
          <Text style={styles.amount}>{formatNumber(earned)}</Text>
        </View>
        <Text style={styles.caption}>this month (SD)</Text>
        {onRemove && (
          <Pressable
            accessibilityLabel={`Remove ${name}`}
            disabled={isRemoving}
            hitSlop={8}
            onPress={onRemove}
          >
            <Text style={styles.remove}>Remove</Text>
          </Pressable>
        )}
      </View>
    </View>
  );
}

/**
 * The leader's styles come second in their arrays and override just the colours, so all cards keep
 * the same size. The crown is positioned absolutely and takes no space: it starts 17 above the
 * face and is 22 high, so it overlaps the top by about 5. The face is 54 wide with a border of
 * 1.5, which leaves 2.5 around the avatar of 46. Texts with rounded backgrounds need overflow
 * hidden, since iOS otherwise draws their corners square.
 */
const styles = StyleSheet.create({
  spinner: { marginVertical: 40 },
  retry: { padding: 24 },
  retryText: { color: RED, fontSize: 14, lineHeight: 20, fontWeight: '700', textAlign: 'center' },
  tab: { gap: 9 },
  hero: {
    gap: 12,
    padding: 14,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'rgba(129, 140, 248, 0.35)',
    ...gradient(diagonal(['#3730a3', '#110a2e'])),
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  ring: {
    width: 74,
    height: 74,
    borderRadius: 37,
    borderWidth: 2.5,
    borderColor: GOLD,
    alignItems: 'center',
    justifyContent: 'center',
  },
  grow: { flex: 1, minWidth: 0 },
  title: { color: hues.white, fontFamily: fonts.displayBold, fontSize: 19, lineHeight: 26 },
  note: { color: '#c7c9f5', fontSize: 12, lineHeight: 17 },
  count: {
    alignSelf: 'flex-start',
    marginTop: 5,
    paddingHorizontal: 10,
    borderRadius: 99,
    overflow: 'hidden',
    color: hues.white,
    backgroundColor: 'rgba(0, 0, 0, 0.35)',
    fontSize: 12,
    lineHeight: 23,
    fontWeight: '700',
  },
  bonus: {
    padding: 10,
    borderRadius: 12,
    overflow: 'hidden',
    color: hues.gold[200],
    backgroundColor: 'rgba(0, 0, 0, 0.3)',
    fontSize: 12.5,
    lineHeight: 18,
    fontWeight: '600',
  },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingVertical: 9,
    paddingHorizontal: 10,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.08)',
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  leaderCard: { borderColor: 'rgba(255, 215, 0, 0.35)', backgroundColor: 'rgba(255, 215, 0, 0.07)' },
  person: { flex: 1, minWidth: 0, flexDirection: 'row', alignItems: 'center', gap: 12 },
  place: { minWidth: 25, color: hues.violet[400], fontSize: 12, lineHeight: 17, fontWeight: '800' },
  face: {
    width: 54,
    height: 54,
    borderRadius: 27,
    borderWidth: 1.5,
    borderColor: 'rgba(255, 255, 255, 0.14)',
    alignItems: 'center',
    justifyContent: 'center',
  },
  leaderFace: { borderColor: GOLD },
  crown: { position: 'absolute', top: -17, zIndex: 20, fontSize: 16, lineHeight: 22 },
  names: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 5 },
  name: { flexShrink: 1, color: hues.white, fontSize: 14, lineHeight: 20, fontWeight: '800' },
  badge: {
    paddingHorizontal: 6,
    borderRadius: 99,
    overflow: 'hidden',
    fontSize: 9.5,
    lineHeight: 15,
    fontWeight: '900',
  },
  leader: { color: hues.brown[800], backgroundColor: GOLD },
  me: { color: hues.violet[950], backgroundColor: LILAC },
  levels: { flexDirection: 'row', flexWrap: 'wrap', gap: 4, marginTop: 3 },
  side: { alignItems: 'flex-end' },
  earned: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  amount: { color: hues.sky[300], fontSize: 13.5, lineHeight: 19, fontWeight: '800' },
  caption: { color: '#a797cf', fontSize: 10.5, lineHeight: 14 },
  remove: {
    marginTop: 5,
    paddingHorizontal: 9,
    borderRadius: 99,
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: 'rgba(255, 107, 107, 0.5)',
    color: RED,
    fontSize: 11,
    lineHeight: 19,
    fontWeight: '800',
  },
});
