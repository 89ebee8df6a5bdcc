/*
 * Keeps the results and busy state of a user search, and numbers the searches so that only the
 * newest may change them.
 */
import { useRef, useState } from 'react';
import { searchUsers } from '@/features/users/api';
import type { UserIdentity } from '@/shared/wire/identity';

/**
 * One shared array, so repeated empty results keep the same reference.
 */
const NOBODY: UserIdentity[] = [];

/** Searches all users. Results of earlier searches are ignored. */
export function useDirectory() {
  const [results, setResults] = useState(NOBODY);
  const [isBusy, setBusy] = useState(false);
  const latestSearchId = useRef(0);

  const search = async (text: string) => {
    const query = text.trim();
    // A blank text leaves the shown results and a running search untouched.
    if (!query) return;
    latestSearchId.current += 1;
    const searchId = latestSearchId.current;
    setBusy(true);
    const found = await searchUsers(query).catch(() => NOBODY);
    // An overtaken search also leaves isBusy alone, as the newer one is still running.
    if (searchId !== latestSearchId.current) return;
    setResults(Array.isArray(found) ? found : NOBODY);
    setBusy(false);
  };
  return { results, isBusy, search };
}
