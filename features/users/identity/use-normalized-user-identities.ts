/*
 * Selects the wanted users from the shared cache and requests the ones it lacks. An effect
 * collects the ids that are neither known, running nor waiting for a retry, and sends them
 * together through `loadUsers`, which stores the response. The records then reach the component
 * through the selector, not through the promise. The bookkeeping sits in a ref, separate for each
 * use of the hook, so changing it causes no render; a counter in state restarts the effect when a
 * retry is due.
 */
import { useEffect, useRef, useState } from 'react';
import { useShallow } from 'zustand/react/shallow';
import { logger } from '@/lib/logger';
import type { UserIdentity } from '@/shared/wire/identity';
import { getUsersByIds } from '../api';
import { loadUsers, mayBeFetched, useIdentityCacheStore } from './identity-cache';

const MAX_RETRIES = 3;
/**
 * Gives 1, 2 and 4 seconds for failures 1 to 3.
 */
const retryDelayMs = (failures: number) => Math.min(1_000 * 2 ** (failures - 1), 8_000);

interface Fetching {
  running: Set<string>;
  failures: Map<string, number>;
  retries: Map<string, ReturnType<typeof setTimeout>>;
  isMounted: boolean;
}

/** The records of these users. Loads those that aren't in the cache. */
export function useNormalizedUserIdentities(userIds: string[]) {
  // Selects only these users, so that records of others don't cause renders.
  const identityByUserId = useIdentityCacheStore(
    useShallow(({ usersById }) => {
      // This object is new on each run. `useShallow` compares its entries and keeps the previous
      // one if they are equal.
      const known: Record<string, UserIdentity> = {};
      for (const userId of userIds) if (usersById[userId]) known[userId] = usersById[userId];
      return known;
    }),
  );
  const [retryTick, setRetryTick] = useState(0);
  const fetching = useRef<Fetching>({
    running: new Set(),
    failures: new Map(),
    retries: new Map(),
    isMounted: false,
  });
  // A string can be compared, while callers pass a new array with every render.
  const wantedIds = [...new Set(userIds)].filter(mayBeFetched).join('\n');

  useEffect(() => {
    const held = fetching.current;
    const { retries } = held;
    // Set here and not only in the ref, so that it's true again if React reruns the effect after a
    // cleanup.
    held.isMounted = true;
    return () => {
      held.isMounted = false;
      for (const timer of retries.values()) clearTimeout(timer);
      retries.clear();
    };
  }, []);

  // biome-ignore lint/correctness/useExhaustiveDependencies: `retryTick` starts a retry
  useEffect(() => {
    const { running, failures, retries } = fetching.current;
    // Splitting an empty string gives one empty id, which the filter has to drop.
    const missing = wantedIds
      .split('\n')
      .filter(
        (userId) => userId && !identityByUserId[userId] && !running.has(userId) && !retries.has(userId),
      );
    if (missing.length === 0) return;
    for (const userId of missing) running.add(userId);

    const retryLater = (userId: string) => {
      const count = (failures.get(userId) ?? 0) + 1;
      failures.set(userId, count);
      // After unmounting, no cleanup would clear a new timer.
      if (count > MAX_RETRIES || !fetching.current.isMounted) return;
      const retry = () => {
        // Must come before the tick, because the effect skips ids that still have a retry waiting.
        retries.delete(userId);
        setRetryTick((tick) => tick + 1);
      };
      retries.set(userId, setTimeout(retry, retryDelayMs(count)));
    };

    loadUsers(getUsersByIds(missing))
      .then((users) => {
        for (const { userId } of users) {
          failures.delete(userId);
          clearTimeout(retries.get(userId));
          retries.delete(userId);
        }
      })
      .catch((error) => {
        logger.warn('[useNormalizedUserIdentities] Failed to fetch identities:', error);
        for (const userId of missing) retryLater(userId);
      })
      .finally(() => {
        for (const userId of missing) running.delete(userId);
      });
  }, [wantedIds, identityByUserId, retryTick]);

  const identities = Object.values(identityByUserId);
  return { identityByUserId, identities };
}
