// Chooses the button beside a person in the follow lists.

export type FollowTab = 'following' | 'followers' | 'friends';
export type FollowAction = 'follow' | 'unfollow' | 'unfriend';

/** Ids of the people whom the user follows, and of the user's friends. */
interface Known {
  followed: ReadonlySet<string>;
  friends: ReadonlySet<string>;
}

interface Listed {
  userId: string;
  isFollowing?: boolean;
}

/**
 * A search can find anybody. The button beside a result depends on the user's relation to the person, not on the tab.
 */
export function actionFor(
  tab: FollowTab,
  { userId, isFollowing }: Listed,
  isSearchResult: boolean,
  known: Known,
): FollowAction {
  if (!isSearchResult && tab === 'followers') return isFollowing ? 'unfollow' : 'follow';
  if (!isSearchResult) return tab === 'friends' ? 'unfriend' : 'unfollow';
  if (known.friends.has(userId)) return 'unfriend';
  return known.followed.has(userId) ? 'unfollow' : 'follow';
}
