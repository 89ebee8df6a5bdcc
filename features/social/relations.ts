// Friends, follows and couples as the query cache holds them for every screen, and what a follow changes there.
import { queryOptions, useQuery } from '@tanstack/react-query';
import { listFriends } from '@/features/friends/api';
import { ApiError } from '@/lib/api/client';
import { refreshAll } from '@/lib/query-client';
import { CHAT_LIST_KEYS } from '@/lib/query-keys';
import { followUser, getCpProfileStatus, getFollowingList, getFollowStats, unfollowUser } from './api';

export { isUnknown } from './card/card-facts';

export const friendsQuery = queryOptions({
  queryKey: ['friends'],
  queryFn: listFriends,
  staleTime: 60_000,
});

/** Everybody whom the user follows, friends too. */
export const followingQuery = queryOptions({
  queryKey: ['following-list', 'flat'],
  queryFn: getFollowingList,
  staleTime: 60_000,
});

/** Whether the user follows somebody, as a friend or not. */
export function useIsFollowed(): (userId: string) => boolean {
  const { data } = useQuery(followingQuery);
  return (userId) => !!data?.some((person) => person.userId === userId);
}

/** How many the user follows, is followed by, is friends with and was visited by. */
export const followStatsQuery = queryOptions({ queryKey: ['social-stats'], queryFn: getFollowStats });

export const coupleQuery = (userId: string) =>
  queryOptions({
    queryKey: ['cp-profile', userId],
    queryFn: () => getCpProfileStatus(userId),
    staleTime: 30_000,
  });

/** What shows who is whose partner, and how far two are on the way there. */
export const COUPLE_KEYS = [
  ['cp-profile'],
  ['intimacy-with'],
  ['intimacy-friends'],
  ['cp-eligible'],
  ['users-batch'],
] as const;

const CHANGED_BY_FOLLOWS = [
  ['friends'],
  ['following-list'],
  ['followers-list'],
  followStatsQuery.queryKey,
  ['moments', 'feed'],
  // Profiles count their followers.
  ['user-profile'],
  // A stranger's request becomes a friend's chat.
  ...CHAT_LIST_KEYS,
] as const;

/** After a follow that was begun or ended, by either side. */
export function noteFollowChange(): void {
  void refreshAll(CHANGED_BY_FOLLOWS);
}

const isSoAlready = (error: unknown) =>
  error instanceof ApiError && /^(?:ALREADY|NOT)_FOLLOWING$/.test(error.code ?? '');

/** Follows somebody, or ends it; who was followed before is as good as followed now. A refusal rejects. */
export async function setFollowed(userId: string, isFollowed: boolean): Promise<void> {
  try {
    await (isFollowed ? followUser(userId) : unfollowUser(userId));
  } catch (error) {
    if (!isSoAlready(error)) throw error;
  } finally {
    // Also where no answer came: it may have been done.
    noteFollowChange();
  }
}
