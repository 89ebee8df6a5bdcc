import { shortId } from '@/lib/short-id';
import type { Friend } from '../api';

/** The id that people see: the public one, else the end of the own one. */
export const shownIdOf = ({ displayId, userId }: Pick<Friend, 'displayId' | 'userId'>): string =>
  displayId || shortId(userId);

/** By name or id, in any letter case; blanks alone find everybody. */
export function filterFriends(friends: Friend[], text: string): Friend[] {
  if (!text.trim()) return friends;
  const needle = text.toLowerCase();
  return friends.filter(({ username, displayName, userId, displayId }) =>
    [username, displayName, userId, displayId, userId.slice(-6)].some((name) =>
      String(name ?? '')
        .toLowerCase()
        .includes(needle),
    ),
  );
}
