import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, View } from 'react-native';
import { getBannedUsers, getRoomChatBans, removeRoomChatBan, unbanFromRoom } from '@/features/rooms/api';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { listOf } from '@/lib/json';
import { queryClient } from '@/lib/query-client';
import { showOutcome } from '@/lib/server-error';
import type { BannedUser, RoomChatBan } from '@/shared/wire/room-administration';
import { ErrorState } from '@/ui/primitives/error-state';
import { SkeletonList } from '@/ui/primitives/skeleton-list';
import { Text } from '@/ui/text';
import { Nothing } from './nothing';
import { type Person, PersonRow, RowButton } from './person-row';

const clock = new Intl.DateTimeFormat(undefined, { hour: '2-digit', minute: '2-digit' });
const date = new Intl.DateTimeFormat();

const personOf = (ban: Partial<BannedUser> & { userId: string }): Person => ({
  userId: ban.userId,
  username: ban.username ?? '',
  displayName: ban.displayName || ban.username || `User: ${ban.userId.slice(-6)}`,
  avatarUrl: ban.avatarUrl ?? null,
  avatarFrame: ban.avatarFrame ?? null,
});

const termOf = ({ expiresAt, reason }: RoomChatBan) =>
  [expiresAt ? `Expires: ${clock.format(new Date(expiresAt))}` : 'Permanent', reason]
    .filter(Boolean)
    .join(' · ');

/** Some servers answer with pages. */
async function bannedFrom(roomId: string): Promise<BannedUser[]> {
  const answer = await getBannedUsers(roomId);
  return Array.isArray(answer) ? answer : listOf(answer.users);
}

interface BannedTabProps {
  roomId: string;
  canUnban: boolean;
  onUpdated: () => void;
}

/** Who may not come in, and who may not write. */
export function BannedTab({ roomId, canUnban, onUpdated }: BannedTabProps) {
  const { t } = useTranslation('rooms');
  const [isChat, setChat] = useState(false);
  const { busy, run } = useOneAtATime();
  const roomKey = ['room-bans', roomId];
  const chatKey = ['room-chat-bans', roomId];
  const rooms = useQuery({ queryKey: roomKey, queryFn: () => bannedFrom(roomId), staleTime: 0 });
  const chats = useQuery({
    queryKey: chatKey,
    queryFn: async () => (await getRoomChatBans(roomId)).bans ?? [],
    staleTime: 0,
  });
  const shown = isChat ? chats : rooms;

  const lift = (work: () => Promise<unknown>, otherwise: string) => () =>
    void run(async () => {
      try {
        await work();
        await queryClient.invalidateQueries({ queryKey: isChat ? chatKey : roomKey });
        onUpdated();
      } catch (error) {
        showOutcome(error, 'Unban Failed', otherwise);
      }
    });
  return (
    <View style={styles.tab}>
      <View style={styles.filters}>
        <Filter
          label={`Room Bans (${rooms.data?.length ?? 0})`}
          isOn={!isChat}
          onPress={() => setChat(false)}
        />
        <Filter
          label={`Chat Bans (${chats.data?.length ?? 0})`}
          isOn={isChat}
          onPress={() => setChat(true)}
        />
      </View>
      <Text style={styles.line}>
        {isChat
          ? 'Users restricted from typing and sending images in this room.'
          : t('usersOnTheBannedListAre')}
      </Text>
      {shown.isLoading && <SkeletonList count={4} />}
      {shown.isLoadingError && <ErrorState onRetry={() => void shown.refetch()} />}
      {shown.data?.length === 0 && (
        <Nothing
          icon={isChat ? 'chatbubbles' : 'shield-checkmark'}
          text={isChat ? 'No chat-banned users in this room' : t('noBannedUsersInThisRoom')}
        />
      )}
      {!isChat &&
        rooms.data?.map((ban) => (
          <PersonRow
            key={ban.userId}
            person={personOf(ban)}
            detail={ban.bannedAt ? `Banned: ${date.format(new Date(ban.bannedAt))}` : ''}
          >
            {canUnban && (
              <RowButton
                label={t('unban')}
                disabled={busy}
                onPress={lift(() => unbanFromRoom(roomId, ban.userId), t('banNotLifted'))}
              />
            )}
          </PersonRow>
        ))}
      {isChat &&
        chats.data?.map((ban) => (
          <PersonRow
            key={ban.id ?? ban.userId}
            person={personOf({ ...ban.user, userId: ban.userId })}
            detail={termOf(ban)}
          >
            {canUnban && (
              <RowButton
                label="Unban"
                disabled={busy}
                onPress={lift(() => removeRoomChatBan(roomId, ban.userId), 'Could not lift chat ban')}
              />
            )}
          </PersonRow>
        ))}
    </View>
  );
}

const Filter = ({ label, isOn, onPress }: { label: string; isOn: boolean; onPress: () => void }) => (
  <Pressable
    accessibilityRole="button"
    aria-selected={isOn}
    onPress={onPress}
    style={[styles.filter, isOn && styles.on]}
  >
    <Text numberOfLines={1} style={[styles.filterText, isOn && styles.onText]}>
      {label}
    </Text>
  </Pressable>
);

const styles = StyleSheet.create({
  tab: { gap: 8 },
  filters: { flexDirection: 'row', gap: 8 },
  filter: {
    flex: 1,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 6,
    borderRadius: 20,
    backgroundColor: 'rgba(255, 255, 255, 0.08)',
  },
  on: { backgroundColor: '#c62c46' },
  filterText: { fontSize: 13, lineHeight: 18, fontWeight: '700', color: '#cfc6e8' },
  onText: { color: '#ffffff' },
  line: { fontSize: 13, lineHeight: 19, color: '#b9aedb' },
});
