import { useInfiniteQuery, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { type FollowedPerson, getFollowPage } from '@/features/social/api';
import { followingQuery, followStatsQuery, friendsQuery, setFollowed } from '@/features/social/relations';
import { searchUsers } from '@/features/users/api';
import type { FollowTab } from './follow-rows';

const LEAST_LETTERS = 2;

const KEYS = { following: ['following-list', 'pages'], followers: ['followers-list', 'pages'] };

function usePages(list: 'following' | 'followers') {
  const { data, hasNextPage, isFetchingNextPage, fetchNextPage, ...load } = useInfiniteQuery({
    queryKey: KEYS[list],
    queryFn: ({ pageParam }) => getFollowPage(list, pageParam),
    initialPageParam: null as string | null,
    getNextPageParam: ({ nextCursor }) => nextCursor,
  });
  return {
    rows: data?.pages.flatMap(({ items }) => items),
    isLoading: load.isLoading,
    isFailed: load.isLoadingError,
    refetch: load.refetch,
    isLoadingMore: isFetchingNextPage,
    loadMore: () => {
      if (hasNextPage && !isFetchingNextPage) void fetchNextPage();
    },
  };
}

/** A refusal changes nothing and is not told: the row keeps its button. */
export async function changeFollow(userId: string, isFollowed: boolean): Promise<void> {
  try {
    await setFollowed(userId, isFollowed);
  } catch {
    // The lists stay as they are.
  }
}

export function useFollowLists(tab: FollowTab) {
  const [search, setSearch] = useState('');
  const isSearching = search.trim().length >= LEAST_LETTERS;
  const { data: stats } = useQuery(followStatsQuery);
  const friends = useQuery(friendsQuery);
  const followed = useQuery(followingQuery);
  const following = usePages('following');
  const followers = usePages('followers');
  const found = useQuery({
    queryKey: ['users-search', search],
    queryFn: () => searchUsers(search),
    enabled: isSearching,
  });

  const paged = { following, followers, friends: null }[tab];
  const listed: FollowedPerson[] = (paged ? paged.rows : friends.data) ?? [];
  const isListLoading = paged ? paged.isLoading : friends.isLoading;
  const idsOf = (people?: { userId: string }[]) => new Set(people?.map(({ userId }) => userId));
  return {
    search,
    setSearch,
    isSearching,
    rows: isSearching ? ((found.data ?? []) as FollowedPerson[]) : listed,
    /** Whose rooms are of interest. */
    ids: [...listed, ...(isSearching ? (found.data ?? []) : [])].map(({ userId }) => userId),
    isLoading: isSearching ? found.isLoading : isListLoading,
    isFailed: isSearching ? found.isLoadingError : paged ? paged.isFailed : friends.isLoadingError,
    isLoadingMore: following.isLoadingMore || followers.isLoadingMore,
    counts: {
      following: stats?.followingCount ?? following.rows?.length ?? 0,
      followers: stats?.followerCount ?? followers.rows?.length ?? 0,
      friends: stats?.friendsCount ?? friends.data?.length ?? 0,
    },
    known: { followed: idsOf(followed.data), friends: idsOf(friends.data) },
    loadMore: () => paged?.loadMore(),
    retry: () => void (isSearching ? found : (paged ?? friends)).refetch(),
  };
}
