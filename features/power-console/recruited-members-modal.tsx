// The users that somebody has invited, and the rewards for them. Used by both consoles.

import { useQuery } from '@tanstack/react-query';
import { memo } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { Dialog } from '@/features/admin/dialog';
import { type Chip, chipsOf } from '@/features/invite/invite-rules';
import { apiPath } from '@/lib/api/client';
import { getRecord } from '@/lib/api/methods';
import { failureText } from '@/lib/api/server-error';
import { formatDay, formatKnown, formatNumber } from '@/lib/formatters';
import { shortId } from '@/lib/short-id';
import type { Recruit, RecruitedMembers } from '@/shared/wire/power-console';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { Loaded } from '@/ui/primitives/loaded';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { Waiting } from './modals/form-parts';
import { styles as shared } from './modals/styles';

interface RecruitedMembersModalProps {
  visible: boolean;
  /**
   * Without an id, nothing is drawn even if visible is true.
   */
  userId?: string | null;
  onClose: () => void;
  /** "power-console" uses the staff's endpoint. Anything else uses the administrators' one. */
  endpointPrefix?: string;
}

/**
 * Keeps the hooks in a separate component that is mounted only while the modal is open. A closed
 * modal therefore runs no query, and each opening starts with fresh component state.
 */
export const RecruitedMembersModal = memo(function RecruitedMembersModal({
  visible,
  userId,
  ...props
}: RecruitedMembersModalProps) {
  return visible && userId ? <RecruitedMembersModalContent userId={userId} {...props} /> : null;
});

/**
 * Makes the id required, so the content can build its key and path without checking for null.
 */
interface ContentProps extends Omit<RecruitedMembersModalProps, 'visible' | 'userId'> {
  userId: string;
}

/**
 * Can also be rendered directly by a caller that already has an id and decides by itself when to
 * show it. Without a prefix, it asks the administrators' endpoint.
 */
export function RecruitedMembersModalContent({ userId, onClose, endpointPrefix = 'admin' }: ContentProps) {
  // The prefix is part of the key because the same user can be requested from two endpoints.
  // Without it, one console could show the answer cached for the other. An answer counts as fresh
  // for 30 seconds, so opening the same user again within that time sends no new request while the
  // entry is cached.
  const members = useQuery({
    queryKey: ['recruited-members', endpointPrefix, userId],
    // Only the exact text "power-console" selects the staff's path, so a misspelt prefix ends up
    // at the administrators' one.
    queryFn: () =>
      getRecord<RecruitedMembers>(
        endpointPrefix === 'power-console'
          ? apiPath`/power-console/users/${userId}/recruited-members`
          : apiPath`/admin/users/${userId}/recruited-members`,
        { like: { recruits: [] } },
      ),
    staleTime: 30_000,
  });
  // All four are undefined until data arrives and after a failed first load. The subtitle then
  // falls back to 'User' and a short form of the id, and the list counts as empty. That is why
  // Loaded sits in ListEmptyComponent: waiting, failure and a truly empty list are all handled in
  // that one place, while the totals stay above it.
  const { inviter, totalRecruits, totalGoldEarned, recruits } = members.data ?? {};
  return (
    <Dialog
      title="Recruited Members"
      subtitle={`${inviter?.displayName || 'User'} • ID: ${inviter?.displayId || shortId(userId)}`}
      icon="people"
      color={hues.emerald[400]}
      maxWidth={520}
      hasList
      onClose={onClose}
    >
      <View style={styles.totals}>
        <View style={styles.total}>
          <Text style={styles.number}>{formatKnown(totalRecruits)}</Text>
          <Text style={shared.fact}>Total Recruited</Text>
        </View>
        <View style={styles.total}>
          <Text style={[styles.number, styles.gold]}>
            {formatKnown(totalGoldEarned, (gold) => `+${formatNumber(gold)}`)}
          </Text>
          <Text style={shared.fact}>Total Gold Earned</Text>
        </View>
      </View>
      <FlatList
        data={recruits}
        keyExtractor={({ inviteId }) => inviteId}
        renderItem={({ item }) => <RecruitCard recruit={item} />}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.list}
        ListEmptyComponent={
          <Loaded
            of={members}
            message={failureText(members.error, 'Failed to load recruited members')}
            waiting={<Waiting text="Loading recruited members..." />}
          >
            <View style={styles.state}>
              <Icon name="people" size={38} color="#5d5380" />
              <Text style={styles.empty}>No members recruited by this user yet.</Text>
            </View>
          </Loaded>
        }
      />
    </Dialog>
  );
}

/** The steps that the inviter sees. Only here, the reward for the first one ("Bound") can still be pending. */
function stepsOf(recruit: Recruit): Chip[] {
  // Relies on chipsOf putting the chip for "Bound" first and returning at least one chip. A
  // different order there would make the pending text replace the wrong step.
  const [bound, ...later] = chipsOf(recruit);
  // Only the first chip is exchanged, and the later ones keep their order and look. If
  // bindRewarded is false or missing, the row starts with "Bound Pending" instead of the original
  // chip.
  return [recruit.bindRewarded ? bound! : { text: 'Bound Pending', look: 'pending' }, ...later];
}

function RecruitCard({ recruit }: { recruit: Recruit }) {
  const { displayName, displayId, username, joinedAt, deviceId, blueLevel, pinkLevel, hasRecharged } =
    recruit;
  return (
    <View style={styles.recruit}>
      <View style={styles.top}>
        <Avatar
          uri={recruit.avatarUrl}
          frame={recruit.avatarFrame}
          label={displayName}
          size={44}
          animated={false}
        />
        <View style={styles.words}>
          <Text numberOfLines={1} style={shared.name}>
            {displayName}
          </Text>
          <Text numberOfLines={1} style={shared.fact}>
            {[displayId && `ID: ${displayId}`, username && `@${username}`].filter(Boolean).join(' • ')}
          </Text>
          {joinedAt && <Text style={shared.fact}>{`Joined: ${formatDay(joinedAt)}`}</Text>}
        </View>
        <View style={styles.earned}>
          <Text style={[styles.amount, styles.gold]}>{`+${formatNumber(recruit.totalGoldEarned ?? 0)}`}</Text>
          <Text style={shared.fact}>Gold</Text>
        </View>
      </View>
      <Text numberOfLines={1} style={styles.device}>{`Device: ${deviceId || 'Unknown'}`}</Text>
      <View style={styles.chips}>
        <Text style={[styles.chip, styles.blue]}>{`🛡️ Blue Lv.${blueLevel ?? 1}`}</Text>
        <Text style={[styles.chip, styles.pink]}>{`💖 Pink Lv.${pinkLevel ?? 1}`}</Text>
        {hasRecharged && <Text style={[styles.chip, styles.paid]}>⚡ Recharged</Text>}
      </View>
      <View style={styles.chips}>
        {stepsOf(recruit).map(({ text, look }) => (
          <Text key={text} style={[styles.chip, look === 'pending' ? styles.pending : styles.done]}>
            {text}
          </Text>
        ))}
      </View>
    </View>
  );
}

/**
 * The flexible words column takes the free width in a card, which pushes the earned gold to the
 * right edge and makes long names end in an ellipsis.
 */
const styles = StyleSheet.create({
  words: { flex: 1 },
  totals: { flexDirection: 'row', gap: 9, padding: 12 },
  total: {
    flex: 1,
    alignItems: 'center',
    paddingVertical: 8,
    borderRadius: 12,
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
  },
  number: { color: hues.white, fontSize: 18, lineHeight: 25, fontWeight: '800' },
  gold: { color: hues.gold[500] },
  state: { alignItems: 'center', gap: 11, paddingVertical: 44, paddingHorizontal: 24 },
  empty: { color: '#b3a8cc', fontSize: 14, lineHeight: 20, textAlign: 'center' },
  list: { gap: 9, paddingHorizontal: 12, paddingBottom: 14 },
  recruit: { gap: 7, padding: 11, borderRadius: 14, backgroundColor: 'rgba(255, 255, 255, 0.05)' },
  top: { flexDirection: 'row', alignItems: 'center', gap: 11 },
  earned: { alignItems: 'flex-end' },
  amount: { fontSize: 14.5, lineHeight: 20, fontWeight: '800' },
  device: { color: colors.text.faint, fontFamily: 'monospace', fontSize: 11, lineHeight: 15 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  chip: {
    paddingHorizontal: 8,
    borderRadius: 8,
    overflow: 'hidden',
    fontSize: 10.5,
    lineHeight: 19,
    fontWeight: '700',
  },
  blue: { backgroundColor: 'rgba(76, 141, 255, 0.22)', color: '#a9c9ff' },
  pink: { backgroundColor: 'rgba(255, 77, 166, 0.2)', color: '#ffb3d9' },
  paid: { backgroundColor: 'rgba(255, 200, 77, 0.18)', color: hues.gold[500] },
  done: { backgroundColor: 'rgba(61, 220, 132, 0.15)', color: '#7df0ae' },
  pending: { backgroundColor: 'rgba(255, 255, 255, 0.07)', color: '#9d90bd' },
});
