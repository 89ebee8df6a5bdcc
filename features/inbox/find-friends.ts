import type { Friend } from '@/features/friends/api';
import { contains } from '@/lib/search-text';

export function findFriends(friends: Friend[], text: string): Friend[] {
  if (!text.trim()) return friends;
  return friends.filter(({ username, displayName }) =>
    [username, displayName].some((name) => contains(name, text)),
  );
}

/** Accepts ids the way people write them: "ID: 1234", "id-1234" or "#1234". */
export function findFriendsByNameOrId(friends: Friend[], text: string): Friend[] {
  const needle = text
    .toLowerCase()
    .replace(/^(?:id\s*[:#-]?|#)/, '')
    .trim();
  if (!text.trim() || !needle) return friends;
  return friends.filter(({ username, displayName, userId, displayId }) =>
    [username, displayName, userId, displayId].some((name) => contains(name, needle)),
  );
}
