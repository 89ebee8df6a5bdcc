// Users who could become admins: people in the room, friends, and search results.
import { useQuery } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { friendsQuery } from '@/features/social/relations';
import { searchUsers } from '@/features/users/api';
import { contains } from '@/lib/search-text';
import { isAnonymousId } from '@/shared/anonymous-id';
import type { UserIdentity } from '@/shared/wire/identity';

const TYPING_MS = 350;

export interface Candidate {
  person: UserIdentity;
  source: 'in_room' | 'friend' | 'search';
}

const matches = ({ username, displayName, userId, displayId, customId }: UserIdentity, needle: string) =>
  [username, displayName, userId, displayId, customId].some((text) => contains(text, needle));

function mergeCandidates(...lists: Candidate[][]): Candidate[] {
  const first = new Map<string, Candidate>();
  for (const candidate of lists.flat())
    if (!first.has(candidate.person.userId)) first.set(candidate.person.userId, candidate);
  return [...first.values()];
}

export function useCandidates(search: string, inRoomUsers: UserIdentity[], ownerId: string) {
  const [debouncedSearch, setDebouncedSearch] = useState('');
  useEffect(() => {
    const timer = setTimeout(() => setDebouncedSearch(search.trim()), TYPING_MS);
    return () => clearTimeout(timer);
  }, [search]);
  const friends = useQuery({ ...friendsQuery, staleTime: 30_000 });
  const found = useQuery({
    queryKey: ['users-search-admin', debouncedSearch],
    queryFn: () => searchUsers(debouncedSearch),
    enabled: debouncedSearch !== '',
    staleTime: 15_000,
  });

  const from = (people: UserIdentity[] | undefined, source: Candidate['source'], needle = '') =>
    (people ?? [])
      .filter((person) => person.userId !== ownerId && matches(person, needle))
      .map((person) => ({ person, source }));
  const needle = search.trim();
  // Admins are listed by name, so anonymous users can't be chosen.
  const named = inRoomUsers.filter(({ userId }) => !isAnonymousId(userId));
  const inRoom = from(named, 'in_room', needle);
  const amongFriends = from(friends.data, 'friend', needle);
  return {
    // From the first letter on. If the tabs above the list went later, the rows would move under the user's finger.
    isSearching: needle !== '',
    /** The queries behind each list. The people in the room need none. */
    load: { in_room: [], friends, search: found },
    inRoom,
    friends: amongFriends,
    found: mergeCandidates(inRoom, amongFriends, from(found.data, 'search')),
  };
}
