/*
 * Gathers the three follow lists, the user search, the counts and the known relations into one
 * object for the screen. Following and followers are paged, while friends come from a single
 * query. A long enough search replaces the shown list, but the tab's own list stays loaded behind
 * it. The lists are queried whichever tab is open, because the counts and relations draw on them.
 */
import { useInfiniteQuery, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { type FollowedPerson, getFollowPage } from '@/features/social/api';
import { followingQuery, followStatsQuery, friendsQuery } from '@/features/social/relations';
import { searchUsers } from '@/features/users/api';
import { listOf } from '@/lib/api/json';
import { joinPages, loadNextPage, nextCursorOf } from '@/lib/pages';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { Load } from '@/ui/primitives/loaded';
import type { FollowTab } from './follow-rows';

/**
 * Compared with the trimmed text: 'a ' has one letter and starts no search, 'al' does.
 */
const MIN_LETTERS = 2;

const { people } = APP_QUERY_KEYS;
const KEYS = { following: people.following('pages'), followers: people.followers('pages') };

function usePages(list: 'following' | 'followers') {
  const pages = useInfiniteQuery({
    queryKey: KEYS[list],
    // The first page is requested with null, later ones with what nextCursorOf returned.
    queryFn: ({ pageParam }) => getFollowPage(list, pageParam),
    initialPageParam: null as string | null,
    getNextPageParam: nextCursorOf,
  });
  const { data, isError, refetch, isFetchingNextPage } = pages;
  // The data stays undefined until a page has arrived, so that a count can tell "not known" from
  // zero.
  return {
    data: data && joinPages(data.pages, ({ userId }) => userId),
    isError,
    refetch,
    isLoadingMore: isFetchingNextPage,
    loadMore: () => loadNextPage(pages),
  };
}

export function useFollowLists(tab: FollowTab) {
  const [search, setSearch] = useState('');
  const isSearching = search.trim().length >= MIN_LETTERS;
  const { data: stats } = useQuery(followStatsQuery);
  const friends = useQuery(friendsQuery);
  const allFollowed = useQuery(followingQuery);
  const following = usePages('following');
  const followers = usePages('followers');
  const found = useQuery({
    queryKey: ['users-search', search],
    queryFn: () => searchUsers(search),
    enabled: isSearching,
  });

  // Null for friends, who have no further pages: the list then falls back to the plain query, and
  // loadMore does nothing.
  const paged = { following, followers, friends: null }[tab];
  const list: Load<FollowedPerson[]> = paged ?? friends;
  // Missing data gives an empty set, so until the relations have loaded a found person counts as a
  // stranger.
  const idsOf = (people?: { userId: string }[]) => new Set(people?.map(({ userId }) => userId));
  return {
    search,
    setSearch,
    isSearching,
    shown: isSearching ? (found as Load<FollowedPerson[]>) : list,
    /** Everybody listed, to look up the rooms in which they are. */
    ids: [...listOf(list.data), ...(isSearching ? listOf(found.data) : [])].map(({ userId }) => userId),
    isLoadingMore: following.isLoadingMore || followers.isLoadingMore,
    counts: {
      following: stats?.followingCount ?? following.data?.length,
      followers: stats?.followerCount ?? followers.data?.length,
      friends: stats?.friendsCount ?? friends.data?.length,
    },
    known: { followed: idsOf(allFollowed.data), friends: idsOf(friends.data) },
    loadMore: () => {
      // The short list of search results is always at its end.
      if (!isSearching) paged?.loadMore();
    },
  };
}
