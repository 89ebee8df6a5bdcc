import type { ActiveLuckyPocket } from '@/store/room.store';

/** The state of a pocket for one user. */
export function pocketStateOf(pocket: ActiveLuckyPocket, userId: string | null, now: number) {
  const { grabs = [], totalShares = 0, remainingShares = 0, expiresAt } = pocket;
  return {
    ownGrab: grabs.find((grab) => String(grab.userId) === userId),
    // A pocket with an invalid date never expires.
    isExpired: now > Date.parse(expiresAt ?? ''),
    isAllClaimed: remainingShares <= 0,
    claimedCount: Math.max(grabs.length, totalShares - remainingShares, 0),
  };
}
