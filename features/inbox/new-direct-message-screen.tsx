import { FlashList, type ListRenderItemInfo } from '@shopify/flash-list';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { Friend } from '@/features/friends/api';
import { friendsQuery } from '@/features/social/relations';
import { listOf } from '@/lib/api/json';
import { Avatar } from '@/ui/identity/avatar';
import { ListCell } from '@/ui/list-cell';
import { Pressable } from '@/ui/pressable';
import { EmptyState } from '@/ui/primitives/empty-state';
import { Loaded } from '@/ui/primitives/loaded';
import { SearchField } from '@/ui/primitives/search-field';
import { SkeletonList } from '@/ui/primitives/skeleton-list';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { findFriends } from './find-friends';
import { OnlineMark } from './inbox-row';
import { replaceWithConversation } from './open-conversation';
import { PickerScreen } from './picker-screen';

const STATES: Record<string, string> = { online: '🟢 Online', 'in-room': '🎧 In a voice room' };

const keyOf = ({ userId }: Friend) => userId;
const renderFriend = ({ item }: ListRenderItemInfo<Friend>) => <FriendRow friend={item} />;

/** Picks a friend to write to. */
export function NewDirectMessageScreen() {
  const { t } = useTranslation('chat');
  const [search, setSearch] = useState('');
  const friends = useQuery({ ...friendsQuery, staleTime: 0 });
  return (
    <PickerScreen title={t('newChat')}>
      <SearchField placeholder="Search friends to message..." value={search} onChangeText={setSearch} />
      <FlashList
        data={findFriends(listOf(friends.data), search)}
        renderItem={renderFriend}
        keyExtractor={keyOf}
        CellRendererComponent={ListCell}
        keyboardShouldPersistTaps="handled"
        style={styles.list}
        contentContainerStyle={styles.rows}
        ListEmptyComponent={
          <Loaded of={friends} waiting={<SkeletonList rowHeight={72} avatarSize={46} />}>
            <EmptyState
              icon="👥"
              title={
                search.trim()
                  ? 'No matching friends found.'
                  : 'Add friends to start chatting with them privately.'
              }
              style={styles.empty}
            />
          </Loaded>
        }
      />
    </PickerScreen>
  );
}

function FriendRow({ friend }: { friend: Friend }) {
  const { t } = useTranslation('chat');
  const { userId, displayName, username, avatarUrl, avatarFrame, status = '' } = friend;
  return (
    <Pressable onPress={() => replaceWithConversation('dm', userId)} style={styles.row}>
      <View style={styles.face}>
        <Avatar
          size={46}
          uri={avatarUrl}
          avatarFrame={avatarFrame}
          userId={userId}
          label={displayName || username}
        />
        {status === 'online' && <OnlineMark inset={2} />}
      </View>
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.name}>
          {displayName || username}
        </Text>
        <Text numberOfLines={1} style={styles.status}>
          {STATES[status] ?? 'Offline'}
        </Text>
      </View>
      <Text style={styles.pill}>{t('chat')}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  // As wide as the screen, because the list cuts off what sticks out of it: the frames of avatars.
  list: { flex: 1, marginTop: 8, marginHorizontal: -16 },
  rows: { paddingHorizontal: 16 },
  empty: { paddingTop: 48 },
  row: { height: 72, flexDirection: 'row', alignItems: 'center', gap: 12 },
  face: { width: 54, alignItems: 'center' },
  texts: { flex: 1, gap: 2 },
  name: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: colors.text.bright },
  status: { fontSize: 12.5, lineHeight: 18, color: colors.text.quiet },
  pill: {
    overflow: 'hidden',
    paddingVertical: 7,
    paddingHorizontal: 16,
    borderRadius: 17,
    fontSize: 13,
    lineHeight: 19,
    fontWeight: '800',
    color: colors.onGold,
    backgroundColor: colors.accent.gold,
  },
});
