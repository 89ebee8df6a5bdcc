import type { ActiveLuckyPocket } from '@/store/room.store';

/** What a pocket is to one user at one moment. */
export function pocketStateOf(pocket: ActiveLuckyPocket, userId: string | null, now: number) {
  const { grabs = [], totalShares = 0, remainingShares = 0, expiresAt } = pocket;
  return {
    ownGrab: grabs.find((grab) => String(grab.userId) === userId),
    // A time that nobody can read never passes.
    isExpired: now > Date.parse(expiresAt ?? ''),
    isAllClaimed: remainingShares <= 0,
    claimedCount: Math.max(grabs.length, totalShares - remainingShares, 0),
  };
}
