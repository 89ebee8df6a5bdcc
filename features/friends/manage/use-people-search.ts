import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { searchUsers } from '@/features/users/api';
import { listOf } from '@/lib/api/json';
import { APP_QUERY_KEYS } from '@/lib/query-keys';

/** Searches for users when `find` is called. */
export function usePeopleSearch() {
  const [text, setText] = useState('');
  const [sought, setSought] = useState('');
  const load = useQuery({
    queryKey: APP_QUERY_KEYS.people.search(sought),
    queryFn: () => searchUsers(sought),
    enabled: sought !== '',
    // Keeps the previous results while loading, but not an empty list.
    placeholderData: (before) => (listOf(before).length > 0 ? before : undefined),
  });
  const typed = text.trim();
  return {
    text,
    setText,
    load,
    found: listOf(load.data),
    /** Whether the results belong to the text in the field. */
    hasSearched: typed !== '' && typed === sought,
    find: () => {
      if (typed && typed === sought) void load.refetch();
      else if (typed) setSought(typed);
    },
  };
}

export type PeopleSearch = ReturnType<typeof usePeopleSearch>;
