import { useInfiniteQuery, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { listFriends } from '@/features/friends/api';
import { type FollowedPerson, getFollowPage, getFollowStats } from '@/features/social/api';
import { followingQuery, setFollowed } from '@/features/social/relations';
import { searchUsers } from '@/features/users/api';
import { queryClient } from '@/lib/query-client';
import type { FollowTab } from './follow-rows';

const LEAST_LETTERS = 2;

function usePages(list: 'following' | 'followers') {
  const { data, isLoading, hasNextPage, isFetchingNextPage, fetchNextPage } = useInfiniteQuery({
    queryKey: [`${list}-list`, 'pages'],
    queryFn: ({ pageParam }) => getFollowPage(list, pageParam),
    initialPageParam: null as string | null,
    getNextPageParam: ({ nextCursor }) => nextCursor,
  });
  return {
    rows: data?.pages.flatMap(({ items }) => items),
    isLoading,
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
    return;
  }
  for (const key of ['social-stats', 'followers-list', 'friends-list'])
    void queryClient.invalidateQueries({ queryKey: [key] });
}

export function useFollowLists(tab: FollowTab) {
  const [search, setSearch] = useState('');
  const isSearching = search.trim().length >= LEAST_LETTERS;
  const { data: stats } = useQuery({ queryKey: ['social-stats'], queryFn: getFollowStats });
  const friends = useQuery({ queryKey: ['friends-list'], queryFn: listFriends });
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
    isLoadingMore: following.isLoadingMore || followers.isLoadingMore,
    counts: {
      following: stats?.followingCount ?? following.rows?.length ?? 0,
      followers: stats?.followerCount ?? followers.rows?.length ?? 0,
      friends: stats?.friendsCount ?? friends.data?.length ?? 0,
    },
    known: { followed: idsOf(followed.data), friends: idsOf(friends.data) },
    loadMore: () => paged?.loadMore(),
    retry: () => (paged ? paged.loadMore() : void friends.refetch()),
  };
}
