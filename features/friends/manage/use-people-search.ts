import { useRef, useState } from 'react';
import { searchUsers } from '@/features/users/api';
import type { UserIdentity } from '@/shared/wire/identity';

/** Finds people when asked to. Only the latest search fills the list. */
export function usePeopleSearch() {
  const [text, setText] = useState('');
  const [isSearching, setSearching] = useState(false);
  const [found, setFound] = useState<UserIdentity[]>([]);
  const latest = useRef(0);

  const find = async () => {
    const wanted = text.trim();
    if (!wanted) return;
    latest.current += 1;
    const search = latest.current;
    setSearching(true);
    const people = await searchUsers(wanted).catch(() => []);
    if (search !== latest.current) return;
    setFound(people ?? []);
    setSearching(false);
  };
  return { text, setText, isSearching, found, find: () => void find() };
}

export type PeopleSearch = ReturnType<typeof usePeopleSearch>;
