/*
 * Keeps the shared identity cache and the prefetched assets in step with who is on stage. People
 * pass through two separate once-per-mount steps, each with its own set of ids in a ref: assets
 * are prefetched as soon as a record is known, and seated people's records are fetched again after
 * a pause. Two further effects copy the viewer's own record and anonymity into the same cache.
 */
import { useEffect, useRef } from 'react';
import { getUsersByIds } from '@/features/users/api';
import { useIdentityCacheStore } from '@/features/users/identity-cache.store';
import { prefetchUsers } from '@/lib/assets';
import { isAnonymousId } from '@/shared/anonymous-id';
import type { UserIdentity } from '@/shared/wire/identity';
import type { IdentityMap } from './people';

const REFRESH_AFTER_MS = 2000;
const MOST_AT_ONCE = 20;

interface Upkeep {
  identityByUserId: IdentityMap;
  seatedIds: string[];
  ownerId?: string;
  myUserId: string | null;
  me?: UserIdentity;
  isVipAnonymous?: boolean;
}

/** Has the frames and rides of the people on stage ready, and their records up to date. */
export function useIdentityUpkeep(upkeep: Upkeep): void {
  const { identityByUserId, seatedIds, ownerId, myUserId, me, isVipAnonymous } = upkeep;
  const prefetched = useRef(new Set<string>());
  const refreshed = useRef(new Set<string>());

  useEffect(() => {
    const onStage = new Set([...seatedIds, myUserId, ownerId]);
    const fresh = Object.values(identityByUserId).filter(
      ({ userId }) => onStage.has(userId) && !prefetched.current.has(userId),
    );
    if (fresh.length === 0) return;
    // Marked before the prefetch starts, because identityByUserId may change again meanwhile and
    // run this effect anew.
    for (const { userId } of fresh) prefetched.current.add(userId);
    void prefetchUsers(fresh);
  }, [identityByUserId, seatedIds, myUserId, ownerId]);

  useEffect(() => {
    const done = refreshed.current;
    // Each change of the seats clears the timer, so a burst of changes ends in one request, 2
    // seconds after the last.
    const timer = setTimeout(async () => {
      const batch = seatedIds
        .filter((userId) => !done.has(userId) && !isAnonymousId(userId))
        .slice(0, MOST_AT_ONCE);
      if (batch.length === 0) return;
      // Marked before the await, so that a run starting during the request doesn't ask for the
      // same people.
      for (const userId of batch) done.add(userId);
      try {
        useIdentityCacheStore.getState().setUsers(await getUsersByIds(batch));
      } catch {
        // The next change of the seats tries them again.
        for (const userId of batch) done.delete(userId);
      }
    }, REFRESH_AFTER_MS);
    return () => clearTimeout(timer);
  }, [seatedIds]);

  useEffect(() => {
    if (me) useIdentityCacheStore.getState().setUser(me);
  }, [me]);

  useEffect(() => {
    // Undefined means that the status isn't known yet; false is written too, since it may replace
    // an earlier true.
    if (myUserId && isVipAnonymous !== undefined)
      useIdentityCacheStore.getState().setUser({ userId: myUserId, isAnonymous: isVipAnonymous });
  }, [myUserId, isVipAnonymous]);
}
