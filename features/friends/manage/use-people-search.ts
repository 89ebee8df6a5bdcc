import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { searchUsers } from '@/features/users/api';
import { listOf } from '@/lib/api/json';

/** Finds people when asked to. */
export function usePeopleSearch() {
  const [text, setText] = useState('');
  const [sought, setSought] = useState('');
  const load = useQuery({
    queryKey: ['user-search', sought],
    queryFn: () => searchUsers(sought),
    enabled: sought !== '',
    // That nobody was found says nothing of the next search.
    placeholderData: (before) => (listOf(before).length > 0 ? before : undefined),
  });
  const wanted = text.trim();
  return {
    text,
    setText,
    load,
    found: listOf(load.data),
    /** The words in the field are those that were looked for. */
    isAsked: wanted !== '' && wanted === sought,
    find: () => {
      if (wanted && wanted === sought) void load.refetch();
      else if (wanted) setSought(wanted);
    },
  };
}

export type PeopleSearch = ReturnType<typeof usePeopleSearch>;
