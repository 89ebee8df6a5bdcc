// The queue of effects that belongs to a room, and the user's own entrance.
import { useEffect } from 'react';
import {
  COURT_ENTRANCE_KEY,
  type EffectItem,
  newEffectId,
  useEffectsStore,
} from '@/features/effects/effects.store';
import { listOf } from '@/lib/api/json';
import { resolveAssetRef, useAssetStore } from '@/lib/assets';
import { isRide } from '@/shared/effect-asset';
import { resolveRideAnim } from '@/shared/ride-art';
import type { UserIdentity } from '@/shared/wire/identity';
import { useRoomStore } from '@/store/room.store';

/** How long the entrance of users with a rank of the royal court takes. */
const COURT_ENTRANCE_MS = 3500;

export function useEffectsQueue(roomId: string): void {
  useEffect(() => {
    useEffectsStore.getState().setRoomId(roomId);
    return () => {
      // A minimised room stays active, and keeps its effects.
      if (useRoomStore.getState().activeRoomId !== roomId) useEffectsStore.getState().clear();
    };
  }, [roomId]);
}

/**
 * The effect with which a user enters. Null for anonymous users, and for those with neither a ride nor the court's
 * entrance.
 */
function entranceOf(me: UserIdentity): EffectItem | null {
  if (me.isAnonymous) return null;
  const ride = me.entryRide || me.activeRide;
  const hasCourtEntrance = listOf(me.unlockedAssets).some(({ assetKey }) => assetKey === COURT_ENTRANCE_KEY);
  const name = me.displayName || me.username;
  const rider = { avatarUrl: me.avatarUrl ?? null, avatarFrame: me.avatarFrame ?? null, isAnonymous: false };

  if (ride === COURT_ENTRANCE_KEY || (!ride && hasCourtEntrance)) {
    return {
      id: newEffectId(COURT_ENTRANCE_KEY),
      kind: 'ride',
      seq: null,
      asset: null,
      durationMs: COURT_ENTRANCE_MS,
      ride: { username: name || 'Royal Member', ...rider },
    };
  }
  // If the catalogue doesn't know the ride's key, `ride-art` may know its animation.
  const asset = resolveAssetRef(ride) ?? resolveAssetRef(resolveRideAnim(ride));
  if (!isRide(asset)) return null;
  return {
    id: newEffectId('ride'),
    kind: 'ride',
    seq: null,
    asset,
    durationMs: asset.durationMs,
    ride: { username: name || 'Guest', ...rider },
  };
}

/** Plays the user's entrance once for each visit. */
export function useOwnEntrance(roomId: string, me: UserIdentity | undefined): void {
  const hasCatalogue = useAssetStore((s) => s.manifest !== null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: without the catalogue, `entranceOf` doesn't know most rides
  useEffect(() => {
    if (!me) return;
    const { roomSessionId, entryPlayedForSession, playedEntries, markEntryPlayed } = useRoomStore.getState();
    const { hasPlayedRideForRoom, markOwnRidePlayed, enqueue } = useEffectsStore.getState();
    const key = roomSessionId ?? roomId;
    // An entrance that was played before the visit had an id is noted under the room's id.
    if (entryPlayedForSession[key] || playedEntries[roomId] || hasPlayedRideForRoom) return;
    const entrance = entranceOf(me);
    if (!entrance) return;
    markEntryPlayed(key);
    markOwnRidePlayed();
    enqueue(entrance);
  }, [roomId, me, hasCatalogue]);
}
