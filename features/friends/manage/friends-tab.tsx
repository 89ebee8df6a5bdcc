/*
 * Lists the user's friends with a filter, and offers a chat, an unfollow and the profile card for
 * each. The friends arrive from the parent and are only narrowed down here, so typing sends no
 * request. An unfollow is just passed up, and the row stays until the parent hands down a list
 * without that friend. The empty state serves both a user without friends and a filter that
 * matches nobody.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FlatList, StyleSheet } from 'react-native';
import { openChat } from '@/lib/navigation';
import type { RoomPresence } from '@/shared/wire/identity';
import { Icon } from '@/ui/icon';
import { LevelBadges } from '@/ui/identity/level-badges';
import { PersonRow } from '@/ui/identity/person-row';
import { Pressable } from '@/ui/pressable';
import { type Load, Loaded } from '@/ui/primitives/loaded';
import { StateBlock } from '@/ui/primitives/state-block';
import { colors } from '@/ui/theme';
import type { Friend } from '../api';
import { UserRoomChip } from '../user-room-chip';
import { filterFriends } from './find-friend';
import { SearchBar } from './search-bar';

/** The label of the tab beside this one, where users find people to follow. It isn't translated. */
export const FOLLOW_TAB = '+ Follow';

/**
 * A status without an entry, or a friend without a status, shows as 'Offline'.
 */
const STATUS: Record<string, string> = { online: '🟢 Online', 'in-room': '🎧 In Room' };

interface FriendsTabProps {
  /**
   * The full list. The filter is applied at each render, so a reloaded list is narrowed by the
   * current text too.
   */
  friends: Friend[];
  /** The query that loads the friends. */
  load: Load;
  /**
   * Looked up by user id. For a friend without an entry the chip gets undefined.
   */
  presence: RoomPresence;
  bottom: number;
  /**
   * Closes the whole sheet. It is called before a chat is opened and is also handed to the room
   * chip.
   */
  onClose: () => void;
  onOpenCard: (userId: string) => void;
  /**
   * Doesn't unfollow yet: the parent asks the user first.
   */
  onUnfollow: (friend: Friend) => void;
}

export function FriendsTab({
  friends,
  load,
  presence,
  bottom,
  onClose,
  onOpenCard,
  onUnfollow,
}: FriendsTabProps) {
  const { t } = useTranslation('common');
  // Lives in this tab, so the filter is empty again after a switch to the other tab and back.
  const [search, setSearch] = useState('');
  return (
    <>
      <SearchBar placeholder="Search friends..." value={search} onChangeText={setSearch} />
      <FlatList
        data={filterFriends(friends, search)}
        keyExtractor={({ userId }) => userId}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        style={styles.list}
        contentContainerStyle={[styles.rows, { paddingBottom: bottom }]}
        renderItem={({ item }) => (
          <PersonRow
            person={item}
            size={42}
            note={STATUS[item.status ?? ''] ?? 'Offline'}
            onPress={() => onOpenCard(item.userId)}
            end={
              <>
                <UserRoomChip presence={presence[item.userId]} onBeforeJoin={onClose} />
                <Pressable
                  accessibilityLabel={t('chat')}
                  hitSlop={6}
                  onPress={() => {
                    // Close first, as the sheet is a modal and would otherwise stay above the
                    // chat.
                    onClose();
                    openChat(item.userId, 'dm');
                  }}
                  style={[styles.button, styles.chat]}
                >
                  <Icon name="chatbubble-ellipses" size={17} color={colors.accent.gold} />
                </Pressable>
                <Pressable
                  accessibilityLabel="Unfollow"
                  hitSlop={6}
                  onPress={() => onUnfollow(item)}
                  style={[styles.button, styles.unfollow]}
                >
                  <Icon name="close" size={16} color="#ff9aa6" />
                </Pressable>
              </>
            }
          >
            {!!(item.blueLevel || item.pinkLevel) && (
              <LevelBadges blueLevel={item.blueLevel} pinkLevel={item.pinkLevel} size="xs" />
            )}
          </PersonRow>
        )}
        ListEmptyComponent={
          <Loaded of={load}>
            <StateBlock
              icon="👥"
              title={t('noFriendsFound')}
              text={t('useAddFriendTabOrMeet', { tab: FOLLOW_TAB })}
            />
          </Loaded>
        }
      />
    </>
  );
}

const styles = StyleSheet.create({
  list: { flex: 1 },
  rows: { flexGrow: 1, paddingHorizontal: 16 },
  button: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 18,
    borderWidth: 1,
  },
  chat: { borderColor: 'rgba(255, 200, 77, 0.5)', backgroundColor: 'rgba(255, 200, 77, 0.12)' },
  unfollow: { borderColor: 'rgba(248, 113, 113, 0.45)', backgroundColor: 'rgba(248, 113, 113, 0.1)' },
});
