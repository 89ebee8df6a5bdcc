import { useEffect, useRef } from 'react';
import { getUsersByIds } from '@/features/users/api';
import { loadUsers, useIdentityCacheStore } from '@/features/users/identity-cache.store';
import { prefetchUsers } from '@/lib/assets';
import { isAnonymousId } from '@/shared/anonymous-id';
import { maxJitterInRoom } from '@/store/room.store';
import { useMyRecords } from '../loads/use-my-records';
import type { RoomModel } from '../use-room-model';

const REFRESH_AFTER_MS = 2000;
const MAX_AT_ONCE = 20;

/** Prefetches the frames and rides of the people on stage, and refreshes their records. Also caches the user's own. */
export function useIdentityUpkeep({ identityByUserId, seatedUserIds, room, myUserId, me }: RoomModel): void {
  const { ownerId } = room;
  const isVipAnonymous = useMyRecords(myUserId).vip?.isAnonymous;
  const prefetched = useRef(new Set<string>());
  const refreshed = useRef(new Set<string>());

  useEffect(() => {
    const onStage = new Set([...seatedUserIds, myUserId, ownerId]);
    const fresh = Object.values(identityByUserId).filter(
      ({ userId }) => onStage.has(userId) && !prefetched.current.has(userId),
    );
    if (fresh.length === 0) return;
    for (const { userId } of fresh) prefetched.current.add(userId);
    void prefetchUsers(fresh);
  }, [identityByUserId, seatedUserIds, myUserId, ownerId]);

  useEffect(() => {
    const done = refreshed.current;
    const delay = REFRESH_AFTER_MS + Math.random() * maxJitterInRoom();
    const timer = setTimeout(async () => {
      const batch = seatedUserIds
        .filter((userId) => !done.has(userId) && !isAnonymousId(userId))
        .slice(0, MAX_AT_ONCE);
      if (batch.length === 0) return;
      for (const userId of batch) done.add(userId);
      try {
        await loadUsers(getUsersByIds(batch));
      } catch {
        // Their records are requested again when the seats change next.
        for (const userId of batch) done.delete(userId);
      }
    }, delay);
    return () => clearTimeout(timer);
  }, [seatedUserIds]);

  useEffect(() => {
    if (me) useIdentityCacheStore.getState().setUser(me);
  }, [me]);

  useEffect(() => {
    if (myUserId && isVipAnonymous !== undefined)
      useIdentityCacheStore.getState().setUser({ userId: myUserId, isAnonymous: isVipAnonymous });
  }, [myUserId, isVipAnonymous]);
}
