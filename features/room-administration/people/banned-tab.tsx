/*
 * Lists the users banned from a room and those banned from its chat on two tabs, and lets users
 * with the right lift a ban. Each tab has its own query, and both turn their records into a
 * `Person` with a detail text so that `rowOf` can draw them alike. The flag `isChatTab` picks the
 * visible list and also the request that `unban` sends, so the two can't disagree.
 */
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { getBannedUsers, getRoomChatBans, removeRoomChatBan, unbanFromRoom } from '@/features/rooms/api';
import { useDeed } from '@/hooks/use-deed';
import { listOf } from '@/lib/api/json';
import { formatDay, formatKnown, formatMoment } from '@/lib/formatters';
import { tapLightly } from '@/lib/platform/haptics';
import type { BannedUser, RoomChatBan } from '@/shared/wire/room-administration';
import { Loaded } from '@/ui/primitives/loaded';
import { SkeletonList } from '@/ui/primitives/skeleton-list';
import { Tabs } from '@/ui/primitives/tabs';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { DAY_AND_CLOCK } from './moderation-log-panel';
import { Nothing } from './nothing';
import { type Person, PersonRow, RowButton } from './person-row';

/**
 * Fills the gaps in a ban record so that a row can be drawn from it. The `||` also skips empty
 * names, and if no name is left the last six characters of the id are used: an id ending in
 * '4f9a1c' gives 'User: 4f9a1c'.
 */
const personOf = (ban: Partial<BannedUser> & { userId: string }): Person => ({
  userId: ban.userId,
  username: ban.username ?? '',
  displayName: ban.displayName || ban.username || `User: ${ban.userId.slice(-6)}`,
  avatarUrl: ban.avatarUrl ?? null,
  avatarFrame: ban.avatarFrame ?? null,
});

/** Includes the day, because a ban can last for a week. */
const termOf = ({ expiresAt, reason }: RoomChatBan) =>
  [expiresAt ? `Expires: ${formatMoment(expiresAt, DAY_AND_CLOCK)}` : 'Permanent', reason]
    .filter(Boolean)
    .join(' · ');

/**
 * Without a date this is '' and not undefined. `PersonRow` tests for undefined, so such a row
 * still counts as having a detail and doesn't show levels.
 */
const sinceOf = ({ bannedAt }: BannedUser) => (bannedAt ? `Banned: ${formatDay(bannedAt)}` : '');

/** Some servers send pages instead of a list, or null if nobody is banned. */
async function bannedFrom(roomId: string): Promise<BannedUser[]> {
  // A list is passed on as it is, and from an object its `users` are taken. The `?.` keeps a null
  // answer from throwing.
  const answer = await getBannedUsers(roomId);
  return listOf(Array.isArray(answer) ? answer : answer?.users);
}

interface BannedTabProps {
  roomId: string;
  canUnban: boolean;
  onUpdated: () => void;
}

/** Users who may not enter the room, and users who may not write in its chat. */
export function BannedTab({ roomId, canUnban, onUpdated }: BannedTabProps) {
  const { t } = useTranslation('rooms');
  const [isChatTab, setChatTab] = useState(false);
  // The two keys serve both the queries and `changes` below, so the deed names exactly the list
  // that it alters.
  const roomKey = ['room-bans', roomId];
  const chatKey = ['room-chat-bans', roomId];
  // Both queries run whichever tab is open, because the labels of both tabs show a count.
  const roomBans = useQuery({ queryKey: roomKey, queryFn: () => bannedFrom(roomId), staleTime: 0 });
  const chatBans = useQuery({
    queryKey: chatKey,
    // React Query treats undefined data as an error, so an answer without `bans` becomes an empty
    // list.
    queryFn: async () => (await getRoomChatBans(roomId)).bans ?? [],
    staleTime: 0,
  });

  // The request, the changed list and the failure text all depend on the open tab. Switch them
  // together, or a lifted chat ban would name the list of room bans as changed.
  const { isBusy, run } = useDeed(isChatTab ? removeRoomChatBan : unbanFromRoom, {
    changes: [isChatTab ? chatKey : roomKey],
    failure: isChatTab ? ['Unban Failed', 'Could not lift chat ban'] : () => {},
    onDone: onUpdated,
    // Picks the user id out of the arguments of `run`, the same value that `rowOf` passes to
    // `isBusy` for its button.
    each: (_roomId, userId) => userId,
  });
  const unban = (userId: string) => {
    tapLightly();
    void run(roomId, userId);
  };
  const rowOf = (person: Person, detail: string) => (
    <PersonRow key={person.userId} person={person} detail={detail}>
      {canUnban && (
        <RowButton label={t('unban')} disabled={isBusy(person.userId)} onPress={() => unban(person.userId)} />
      )}
    </PersonRow>
  );
  return (
    <View style={styles.tab}>
      <Tabs
        tabs={[
          { key: 'room', label: `Room Bans (${formatKnown(roomBans.data?.length)})` },
          { key: 'chat', label: `Chat Bans (${formatKnown(chatBans.data?.length)})` },
        ]}
        activeKey={isChatTab ? 'chat' : 'room'}
        onSelect={(key) => setChatTab(key === 'chat')}
      />
      <Text style={styles.line}>
        {isChatTab
          ? 'Users restricted from typing and sending images in this room.'
          : t('usersOnTheBannedListAre')}
      </Text>
      {isChatTab ? (
        <Loaded of={chatBans} waiting={<SkeletonList count={4} />}>
          {(bans) =>
            bans.length === 0 ? (
              <Nothing icon="chatbubbles" text="No chat-banned users in this room" />
            ) : (
              bans.map((ban) => rowOf(personOf({ ...ban.user, userId: ban.userId }), termOf(ban)))
            )
          }
        </Loaded>
      ) : (
        <Loaded of={roomBans} waiting={<SkeletonList count={4} />}>
          {(bans) =>
            bans.length === 0 ? (
              <Nothing icon="shield-checkmark" text={t('noBannedUsersInThisRoom')} />
            ) : (
              bans.map((ban) => rowOf(personOf(ban), sinceOf(ban)))
            )
          }
        </Loaded>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  tab: { gap: 8 },
  line: { fontSize: 13, lineHeight: 19, color: hues.lilac[600] },
});
