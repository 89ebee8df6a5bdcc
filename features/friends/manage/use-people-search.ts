import { useRef, useState } from 'react';
import { searchUsers } from '@/features/users/api';
import type { UserIdentity } from '@/shared/wire/identity';

/** Finds people when asked to. Only the latest search fills the list. */
export function usePeopleSearch() {
  const [text, setText] = useState('');
  const [isSearching, setSearching] = useState(false);
  const [found, setFound] = useState<UserIdentity[]>([]);
  const [sought, setSought] = useState('');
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
    setSought(wanted);
    setSearching(false);
  };
  /** Whether the words in the field have been looked for. */
  const isDone = text.trim() !== '' && text.trim() === sought;
  return { text, setText, isSearching, isDone, found, find: () => void find() };
}

export type PeopleSearch = ReturnType<typeof usePeopleSearch>;
