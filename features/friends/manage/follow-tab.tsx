/*
 * Shows the search for new people and a way to follow them, while the state and the requests stay
 * with the parent. Typing only changes the text; the keyboard's search key or the button calls
 * `find`, which starts the query. Found users become rows whose end shows either that they are
 * friends already or a button that calls onFollow. Pressing a row opens the person's card.
 */
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, FlatList, StyleSheet } from 'react-native';
import type { RoomPresence, UserIdentity } from '@/shared/wire/identity';
import { golden } from '@/ui/identity/gradient';
import { LevelBadges } from '@/ui/identity/level-badges';
import { PersonRow } from '@/ui/identity/person-row';
import { Pressable } from '@/ui/pressable';
import { Loaded } from '@/ui/primitives/loaded';
import { StateBlock } from '@/ui/primitives/state-block';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import type { Friend } from '../api';
import { UserRoomChip } from '../user-room-chip';
import { shownIdOf } from './find-friend';
import { SearchBar } from './search-bar';
import type { PeopleSearch } from './use-people-search';

interface FollowTabProps {
  /**
   * Comes from the parent, so the text and results outlast a change of tab.
   */
  search: PeopleSearch;
  /**
   * Used only to tell which of the found users are friends already, by user id.
   */
  friends: Friend[];
  presence: RoomPresence;
  bottom: number;
  /**
   * Marks the follow buttons of all rows as disabled for screen readers, since one value from the
   * parent counts for the whole list. A press still reaches onFollow.
   */
  isFollowing: boolean;
  /**
   * The room chip gets it as onBeforeJoin.
   */
  onClose: () => void;
  onOpenCard: (userId: string) => void;
  onFollow: (person: UserIdentity) => void;
}

export function FollowTab({
  search,
  friends,
  presence,
  bottom,
  isFollowing,
  onClose,
  onOpenCard,
  onFollow,
}: FollowTabProps) {
  const { t } = useTranslation('common');
  // `found` and `hasSearched` can disagree: once the text is edited, hasSearched is false, but the
  // earlier rows stay until the next search. If "asha" found nobody and the text becomes "ashar",
  // the empty list goes from 'No Users Found' back to the prompt to search, and Loaded gets `[]`
  // in place of a query that belongs to the old text.
  const { text, setText, load, hasSearched, found, find } = search;
  return (
    <>
      <SearchBar
        placeholder="Search user by name or ID..."
        value={text}
        onChangeText={setText}
        returnKeyType="search"
        onSubmitEditing={find}
      >
        <Pressable accessibilityLabel={t('find')} onPress={find} style={[styles.find, golden]}>
          {load.isFetching ? (
            <ActivityIndicator size="small" color={colors.onGold} />
          ) : (
            <Text style={styles.findText}>{t('find')}</Text>
          )}
        </Pressable>
      </SearchBar>
      <FlatList
        data={found}
        keyExtractor={({ userId }) => userId}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        style={styles.list}
        contentContainerStyle={[styles.rows, { paddingBottom: bottom }]}
        renderItem={({ item }) => (
          <PersonRow
            person={item}
            size={42}
            note={`ID: ${shownIdOf(item)}`}
            onPress={() => onOpenCard(item.userId)}
            end={
              <>
                <UserRoomChip presence={presence[item.userId]} onBeforeJoin={onClose} />
                {friends.some(({ userId }) => userId === item.userId) ? (
                  <Text style={styles.friend}>{`✓ ${t('friends')}`}</Text>
                ) : (
                  <Pressable
                    accessibilityState={{ disabled: isFollowing }}
                    hitSlop={6}
                    onPress={() => onFollow(item)}
                    style={[styles.follow, golden]}
                  >
                    <Text style={styles.findText}>+ Follow</Text>
                  </Pressable>
                )}
              </>
            }
          >
            {!!(item.blueLevel || item.pinkLevel) && (
              <LevelBadges blueLevel={item.blueLevel} pinkLevel={item.pinkLevel} size="xs" />
            )}
          </PersonRow>
        )}
        ListEmptyComponent={
          <Loaded of={hasSearched ? load : []}>
            <StateBlock
              icon="🔍"
              title={hasSearched ? 'No Users Found' : 'Search to Follow People'}
              text={t('typeAnyNameOrUserId')}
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
  find: {
    minWidth: 72,
    height: 46,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 23,
  },
  findText: { fontSize: 14, lineHeight: 20, fontWeight: '800', color: colors.onGold },
  follow: { height: 34, justifyContent: 'center', paddingHorizontal: 14, borderRadius: 17 },
  friend: { fontSize: 13, lineHeight: 19, fontWeight: '700', color: '#7fe0a8' },
});
