// People who can be added to a group: the user's friends, or the results of a search among all users.
import { useQuery } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { friendsQuery } from '@/features/social/relations';
import { getUserById, searchUsers } from '@/features/users/api';
import { listOf } from '@/lib/api/json';
import type { UserIdentity } from '@/shared/wire/identity';

const TYPING_MS = 300;
/** Shorter texts can't be ids. */
const SHORTEST_ID = 3;

export type Candidate = Pick<
  UserIdentity,
  'userId' | 'username' | 'displayName' | 'displayId' | 'customId' | 'avatarUrl'
>;

async function find(text: string): Promise<Candidate[]> {
  const found = await searchUsers(text);
  if (found.length > 0 || text.length < SHORTEST_ID) return found;
  const person = await getUserById(text).catch(() => null);
  return person ? [person] : [];
}

export function useCandidates(search: string) {
  const text = search.trim();
  const [debouncedText, setDebouncedText] = useState('');
  useEffect(() => {
    const timer = setTimeout(() => setDebouncedText(text), TYPING_MS);
    return () => clearTimeout(timer);
  }, [text]);

  const friends = useQuery(friendsQuery);
  const results = useQuery({
    queryKey: ['group-candidates', debouncedText],
    queryFn: () => find(debouncedText),
    enabled: debouncedText !== '',
    staleTime: 0,
  });
  const load = text ? results : friends;
  return {
    load,
    people: listOf(load.data),
    isSearching: text !== '' && (debouncedText !== text || load.isFetching),
  };
}
