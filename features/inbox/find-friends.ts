import type { Friend } from '@/features/friends/api';

export function findFriends(friends: Friend[], text: string): Friend[] {
  if (!text.trim()) return friends;
  const needle = text.toLowerCase();
  return friends.filter(({ username, displayName }) =>
    [username, displayName].some((name) => name?.toLowerCase().includes(needle)),
  );
}

/** Accepts ids the way people write them: "ID: 1234", "id-1234" or "#1234". */
export function findFriendsByNameOrId(friends: Friend[], text: string): Friend[] {
  const needle = text
    .toLowerCase()
    .replace(/^(?:id\s*(?:[:#-]\s*|(?=\d))|#)/, '')
    .trim();
  if (!text.trim() || !needle) return friends;
  return friends.filter(({ username, displayName, userId, displayId }) =>
    [username, displayName, userId, displayId].some((name) =>
      String(name ?? '')
        .toLowerCase()
        .includes(needle),
    ),
  );
}
