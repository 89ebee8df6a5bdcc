import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FlatList, StyleSheet, View } from 'react-native';
import type { Friend } from '@/features/friends/api';
import { getInvites, ownCodeOf } from '@/features/invite/api';
import { inviteFriendToRoomApi } from '@/features/rooms/api';
import { friendsQuery } from '@/features/social/relations';
import { getLocalizedErrorMessage } from '@/lib/api/server-error';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { share } from '@/lib/share';
import { buildInviteShareMessage } from '@/lib/share-links';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Loaded } from '@/ui/primitives/loaded';
import { SearchField } from '@/ui/primitives/search-field';
import { useBottomInset } from '@/ui/safe-insets';
import { RoomSheet } from '@/ui/sheets/room-sheet';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { FriendRow, type InviteState } from './people/friend-row';
import { friendsToInvite } from './people/friends-to-invite';

interface InviteFriendsModalProps {
  visible: boolean;
  roomId: string;
  onClose: () => void;
}

/** Invites friends to the room, and new users to the application. */
export function InviteFriendsModal({ visible, roomId, onClose }: InviteFriendsModalProps) {
  const { t } = useTranslation('rooms');
  const bottom = useBottomInset(24);
  const friends = useQuery({ ...friendsQuery, enabled: visible, staleTime: 30_000 });
  const { data: inviteSummary } = useQuery({
    queryKey: APP_QUERY_KEYS.user.invites,
    queryFn: async () => (await getInvites()) ?? null,
    enabled: visible,
    staleTime: 60_000,
  });
  const [search, setSearch] = useState('');
  const [roomInvites, setInvites] = useState<Record<string, InviteState | undefined>>({});

  const mark = (userId: string, state: InviteState) =>
    setInvites((before) => ({ ...before, [userId]: state }));
  const invite = async ({ userId }: Friend) => {
    if (roomInvites[userId] === 'sending') return;
    mark(userId, 'sending');
    try {
      await inviteFriendToRoomApi(roomId, userId);
      mark(userId, 'sent');
    } catch (error) {
      mark(userId, { error: getLocalizedErrorMessage(error) });
    }
  };

  const code = ownCodeOf(inviteSummary);
  const shown = friendsToInvite(friends.data, search);
  return (
    <RoomSheet
      visible={visible}
      onClose={onClose}
      title={t('inviteFriends')}
      minHeight="45%"
      maxHeight="75%"
      contentStyle={styles.sheet}
    >
      <View style={styles.top}>
        <SearchField placeholder={t('searchFriends')} value={search} onChangeText={setSearch} />
        {!!code && (
          <Pressable
            onPress={() => void share(buildInviteShareMessage(code), t('copied'))}
            style={styles.banner}
          >
            <Icon name="share-social" size={20} color={colors.accent.gold} />
            <Text style={styles.bannerText}>{t('shareInviteLink')}</Text>
            <Icon name="chevron-forward" size={16} color={colors.accent.gold} />
          </Pressable>
        )}
      </View>
      {shown.length === 0 ? (
        <Loaded of={friends} message={getLocalizedErrorMessage(friends.error)}>
          <Text style={styles.note}>{t(friends.data?.length ? 'noFriendsMatch' : 'noFriendsYet')}</Text>
        </Loaded>
      ) : (
        <FlatList
          data={shown}
          keyExtractor={({ userId }) => userId}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={[styles.list, { paddingBottom: bottom }]}
          renderItem={({ item }) => (
            <FriendRow
              friend={item}
              isHere={item.status === 'in-room' && item.roomId === roomId}
              invite={roomInvites[item.userId]}
              onInvite={() => void invite(item)}
            />
          )}
        />
      )}
    </RoomSheet>
  );
}

const styles = StyleSheet.create({
  // As high as the list of friends, within the limits of the sheet.
  sheet: { flexGrow: 1, flexShrink: 1, flexBasis: 'auto' },
  top: { gap: 10, paddingHorizontal: 16, paddingTop: 12, paddingBottom: 6 },
  banner: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 11,
    paddingHorizontal: 14,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.4)',
    backgroundColor: 'rgba(255, 200, 77, 0.1)',
  },
  bannerText: { flex: 1, fontSize: 14, lineHeight: 20, fontWeight: '700', color: colors.accent.gold },
  note: {
    paddingHorizontal: 32,
    paddingVertical: 40,
    fontSize: 14,
    lineHeight: 21,
    textAlign: 'center',
    color: hues.lilac[600],
  },
  list: { gap: 8, paddingHorizontal: 16, paddingTop: 6 },
});
