import { contains } from '@/lib/search-text';
import { shortId } from '@/lib/short-id';
import type { Friend } from '../api';

/** The id that users see: the public one, or else the end of the internal one. */
export const shownIdOf = ({ displayId, userId }: Pick<Friend, 'displayId' | 'userId'>): string =>
  displayId || shortId(userId);

/** Searches by name or id, ignoring case. An empty text matches everybody. */
export function filterFriends(friends: Friend[], text: string): Friend[] {
  if (!text.trim()) return friends;
  return friends.filter(({ username, displayName, userId, displayId }) =>
    [username, displayName, userId, displayId, userId.slice(-6)].some((name) => contains(name, text)),
  );
}
