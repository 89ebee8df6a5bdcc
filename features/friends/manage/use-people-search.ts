import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { searchUsers } from '@/features/users/api';
import { listOf } from '@/lib/json';

/** Finds people when asked to. */
export function usePeopleSearch() {
  const [text, setText] = useState('');
  const [sought, setSought] = useState('');
  const load = useQuery({
    queryKey: ['user-search', sought],
    queryFn: () => searchUsers(sought),
    enabled: sought !== '',
    placeholderData: keepPreviousData,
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
