/*
 * Lists the users someone has blocked, with a search and endless scrolling. Typed text goes into
 * search at once, but only the delayed and trimmed term reaches the query, so a request follows a
 * pause and not each key. The pages are joined into one list, and reaching its end asks for the
 * next page. Each user is drawn by BlockedRow, which also does the unblocking.
 */
import { useInfiniteQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, FlatList, StyleSheet, View } from 'react-native';
import { listBlockedUsers } from '@/features/friends/api';
import { useDebounced } from '@/hooks/use-debounced';
import { goBackOrParent } from '@/lib/navigation';
import { joinPages, loadNextPage, nextCursorOf } from '@/lib/pages';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { Icon } from '@/ui/icon';
import { EmptyState } from '@/ui/primitives/empty-state';
import { Loaded } from '@/ui/primitives/loaded';
import { ScreenContainer } from '@/ui/primitives/screen-container';
import { SearchField } from '@/ui/primitives/search-field';
import { colors } from '@/ui/theme';
import { BlockedRow } from './blocked/blocked-row';

const PAGE_SIZE = 30;
const TYPING_PAUSE_MS = 300;

export function BlockedUsersScreen() {
  const { t } = useTranslation('chat');
  const [search, setSearch] = useState('');
  // Trimmed after the delay, so a space at the end neither changes the query key nor starts a
  // request.
  const term = useDebounced(search, TYPING_PAUSE_MS).trim();
  // The term is part of the key, so each search has its own pages and starts without a cursor.
  const query = useInfiniteQuery({
    queryKey: APP_QUERY_KEYS.people.blocked(term),
    queryFn: ({ pageParam: cursor }) => listBlockedUsers({ cursor, q: term, limit: PAGE_SIZE }),
    initialPageParam: undefined as string | undefined,
    getNextPageParam: nextCursorOf,
  });
  // The list below uses userId as its key as well, so a user must not appear twice.
  const users = joinPages(query.data?.pages, ({ userId }) => userId);

  // Loaded sits in the empty slot, so loading and errors show up only while there are no rows, and
  // a failed next page leaves the list in place. Handled taps let an unblock button react at the
  // first touch while the keyboard is open.
  return (
    <ScreenContainer title={t('blocked_users_title')} onBack={() => goBackOrParent('/settings')}>
      <SearchField
        placeholder={t('blocked_users_search')}
        value={search}
        onChangeText={setSearch}
        style={styles.search}
      />
      <FlatList
        data={users}
        ListEmptyComponent={
          <Loaded of={query} message={t('blocked_users_error')}>
            <EmptyState
              icon={<Icon name="people-outline" size={30} color={colors.accent.gold} />}
              title={term ? t('No results found') : t('blocked_users_empty')}
            />
          </Loaded>
        }
        keyExtractor={(user) => user.userId}
        renderItem={({ item }) => <BlockedRow user={item} />}
        ItemSeparatorComponent={Gap}
        ListFooterComponent={
          query.isFetchingNextPage ? (
            <ActivityIndicator color={colors.accent.gold} style={styles.more} />
          ) : null
        }
        onEndReached={() => loadNextPage(query)}
        onEndReachedThreshold={0.4}
        initialNumToRender={12}
        maxToRenderPerBatch={10}
        windowSize={7}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.list}
      />
    </ScreenContainer>
  );
}

/**
 * Defined outside the screen to stay the same component type. Created inline, it would remount the
 * separators on every render.
 */
const Gap = () => <View style={styles.gap} />;

const styles = StyleSheet.create({
  search: { marginHorizontal: 16, marginTop: 4 },
  list: { paddingHorizontal: 16, paddingTop: 12, paddingBottom: 24 },
  gap: { height: 8 },
  more: { paddingVertical: 16 },
});
