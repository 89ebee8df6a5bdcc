// Which button stands beside somebody in the lists of follows.

export type FollowTab = 'following' | 'followers' | 'friends';
export type FollowAction = 'follow' | 'unfollow' | 'unfriend';

interface Known {
  followed: ReadonlySet<string>;
  friends: ReadonlySet<string>;
}

interface Listed {
  userId: string;
  isFollowing?: boolean;
}

/** Somebody who was searched for may be anybody: what counts is how the user stands to them, not the open tab. */
export function actionFor(
  tab: FollowTab,
  { userId, isFollowing }: Listed,
  isFound: boolean,
  known: Known,
): FollowAction {
  if (!isFound && tab === 'followers') return isFollowing ? 'unfollow' : 'follow';
  if (!isFound) return tab === 'friends' ? 'unfriend' : 'unfollow';
  if (known.friends.has(userId)) return 'unfriend';
  return known.followed.has(userId) ? 'unfollow' : 'follow';
}
