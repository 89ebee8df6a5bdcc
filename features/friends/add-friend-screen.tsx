/*
 * Lets the user search for people and follow them from the result rows. The typed text is trimmed
 * and debounced into a term, and the term keys the query whose users fill the list. The ids of
 * these users go to the presence lookup for the room chips. Follow requests run beside the search:
 * their states are kept by user id, so a row finds its own state again whenever its user is
 * listed.
 */
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FlatList, StyleSheet } from 'react-native';
import { setFollowed } from '@/features/social/relations';
import { searchUsers } from '@/features/users/api';
import { useDebounced } from '@/hooks/use-debounced';
import { listOf } from '@/lib/api/json';
import { failureText } from '@/lib/api/server-error';
import { goBackOrParent } from '@/lib/navigation';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { golden } from '@/ui/identity/gradient';
import { LevelBadges } from '@/ui/identity/level-badges';
import { PersonRow } from '@/ui/identity/person-row';
import { Pressable } from '@/ui/pressable';
import { Loaded } from '@/ui/primitives/loaded';
import { ScreenContainer } from '@/ui/primitives/screen-container';
import { StateBlock } from '@/ui/primitives/state-block';
import { useBottomInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { TextField } from '@/ui/text-field';
import { colors, hues } from '@/ui/theme';
import { useRoomPresence } from './use-room-presence';
import { UserRoomChip } from './user-room-chip';

const SEARCH_DELAY_MS = 300;
/**
 * Counted on the trimmed term, so "a " has one letter and starts no search.
 */
const MIN_LETTERS = 2;

/**
 * A user without an entry has not been followed here yet. A failure is kept as an object, which
 * lets the row tell it from the two strings by typeof and show its text.
 */
type Follow = 'running' | 'done' | { error: string };

/** The users that were followed on this screen, and the state of each request. */
function useFollowing() {
  const [states, setStates] = useState<Readonly<Record<string, Follow>>>({});
  // Builds on the latest map and not on the one of this render, because requests can overlap. If A
  // and B are both running and A finishes, B's entry must stay.
  const mark = (userId: string, state: Follow) => setStates((known) => ({ ...known, [userId]: state }));
  const follow = async (userId: string) => {
    const state = states[userId];
    // The button isn't disabled while a request runs, so a further press gets here and is dropped.
    // After an error the state is an object, so pressing again sends a new request.
    if (state === 'running' || state === 'done') return;
    mark(userId, 'running');
    try {
      await setFollowed(userId, true);
      mark(userId, 'done');
    } catch (error) {
      // Replaces 'running', which takes the dimming off the button and shows the message in the
      // row.
      mark(userId, { error: failureText(error, 'Could not follow') });
    }
  };
  return { states, follow };
}

export function AddFriendScreen() {
  const { t } = useTranslation('friends');
  const bottom = useBottomInset(24);
  const [text, setText] = useState('');
  // Trimmed before the delay, so spaces around the text change neither the term nor the search
  // key.
  const term = useDebounced(text.trim(), SEARCH_DELAY_MS);
  const { states, follow } = useFollowing();
  const isLongEnough = term.length >= MIN_LETTERS;
  // Each term has its own cache entry, so a late answer for "ash" doesn't end up in the list for
  // "asha".
  const found = useQuery({
    queryKey: APP_QUERY_KEYS.people.search(term),
    queryFn: () => searchUsers(term),
    enabled: isLongEnough,
  });
  // Below the minimum there are no rows, and the empty state gets `[]` in place of the query,
  // because the hint to type doesn't depend on a request.
  const people = isLongEnough ? listOf(found.data) : [];
  const presence = useRoomPresence(people.map(({ userId }) => userId));
  return (
    <ScreenContainer
      title="Add Friend"
      onBack={() => goBackOrParent('/(tabs)/friends')}
      themed={false}
      safeBottom={false}
      contentContainerStyle={styles.screen}
    >
      <TextField
        autoFocus
        label="Search by username or ID"
        placeholder="asha, 10482913"
        autoCapitalize="none"
        autoCorrect={false}
        value={text}
        onChangeText={setText}
      />
      <FlatList
        data={people}
        keyExtractor={({ userId }) => userId}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        style={styles.list}
        contentContainerStyle={[styles.rows, { paddingBottom: bottom }]}
        renderItem={({ item }) => {
          const { userId, blueLevel, pinkLevel, displayId } = item;
          const state = states[userId];
          // Only a finished request disables the button; a running one just dims it and reports
          // busy.
          const isFollowed = state === 'done';
          return (
            <PersonRow
              person={item}
              end={
                <>
                  <UserRoomChip presence={presence[userId]} />
                  <Pressable
                    accessibilityState={{ disabled: isFollowed, busy: state === 'running' }}
                    disabled={isFollowed}
                    hitSlop={6}
                    onPress={isFollowed ? undefined : () => void follow(userId)}
                    style={[
                      styles.follow,
                      isFollowed ? styles.followed : golden,
                      state === 'running' && styles.running,
                    ]}
                  >
                    <Text style={[styles.followText, isFollowed && styles.followedText]}>
                      {isFollowed ? 'Following' : 'Follow'}
                    </Text>
                  </Pressable>
                </>
              }
            >
              {!!(blueLevel || pinkLevel) && (
                <LevelBadges blueLevel={blueLevel} pinkLevel={pinkLevel} size="xs" />
              )}
              {!!displayId && <Text style={styles.id}>{`ID: ${displayId}`}</Text>}
              {typeof state === 'object' && <Text style={styles.error}>{state.error}</Text>}
            </PersonRow>
          );
        }}
        ListEmptyComponent={
          <Loaded of={isLongEnough ? found : []}>
            <StateBlock icon="🔍" title={t(isLongEnough ? 'noOneFound' : 'typeAtLeast2CharactersTo')} />
          </Loaded>
        }
      />
    </ScreenContainer>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, paddingHorizontal: 16, paddingTop: 14 },
  // The list cuts off what sticks out of it, so it is as wide as the screen and leaves room for avatar frames.
  list: { marginHorizontal: -16 },
  rows: { flexGrow: 1, paddingHorizontal: 16 },
  id: { fontSize: 12.5, lineHeight: 18, color: hues.lilac[600] },
  error: { fontSize: 12.5, lineHeight: 18, color: '#ff9aa6' },
  follow: {
    minWidth: 88,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 18,
  },
  followed: { borderWidth: 1, borderColor: 'rgba(255, 255, 255, 0.2)' },
  followText: { fontSize: 14, lineHeight: 20, fontWeight: '800', color: colors.onGold },
  followedText: { fontWeight: '600', color: colors.text.bright },
  running: { opacity: 0.7 },
});
