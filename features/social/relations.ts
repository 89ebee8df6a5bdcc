// Queries for friends, follows and couples that all screens share, and what to reload after a follow.
import { queryOptions } from '@tanstack/react-query';
import { listFriends } from '@/features/friends/api';
import { ApiError } from '@/lib/api/client';
import { refreshAll } from '@/lib/query-client';
import { APP_QUERY_KEYS, CHAT_LIST_KEYS } from '@/lib/query-keys';
import { followUser, getCpProfileStatus, getFollowingList, getFollowStats, unfollowUser } from './api';

export { isAnonymousUser } from './card/card-facts';

const { bonds, catalog, moments, people, room, user } = APP_QUERY_KEYS;

export const friendsQuery = queryOptions({
  queryKey: people.friends,
  queryFn: listFriends,
  staleTime: 60_000,
});

/** Everybody whom the user follows, including friends. */
export const followingQuery = queryOptions({
  queryKey: people.following('flat'),
  queryFn: getFollowingList,
  staleTime: 60_000,
});

/** The user's numbers of follows, followers, friends and visitors. */
export const followStatsQuery = queryOptions({ queryKey: people.followStats, queryFn: getFollowStats });

export const coupleQuery = (userId: string) =>
  queryOptions({
    queryKey: bonds.couple(userId),
    queryFn: () => getCpProfileStatus(userId),
    staleTime: 30_000,
  });

/** Keys of all queries that show who is a couple, how close two users are to becoming one, or what couples may use. */
export const COUPLE_KEYS = [
  bonds.couple(),
  bonds.intimacy(),
  bonds.intimateFriends,
  bonds.eligible(),
  user.records(),
  room.cpLinks(),
  catalog.emojis,
] as const;

const CHANGED_BY_FOLLOWS = [
  people.friends,
  people.following(),
  people.followers(),
  people.followStats,
  moments.feeds,
  moments.ofUser(),
  // Profiles show the number of followers.
  user.profile(),
  // A stranger's request becomes a friend's chat.
  ...CHAT_LIST_KEYS,
] as const;

/** Call it after either side has followed or unfollowed the other. */
export function noteFollowChange(): void {
  void refreshAll(CHANGED_BY_FOLLOWS);
}

/** Whether the server refused because the user already follows, or doesn't follow, that person. */
const isNoChange = (error: unknown) =>
  error instanceof ApiError && /^(?:ALREADY|NOT)_FOLLOWING$/.test(error.code ?? '');

/**
 * Follows or unfollows somebody. Succeeds if that was the case already, and rejects if the server refuses.
 */
export async function setFollowed(userId: string, isFollowed: boolean): Promise<void> {
  try {
    await (isFollowed ? followUser(userId) : unfollowUser(userId));
  } catch (error) {
    if (!isNoChange(error)) throw error;
  } finally {
    // Reloads the lists even after a lost response, because the change may have been made.
    noteFollowChange();
  }
}
