import { seatUserId } from '@/shared/seat-user-id';
import type { WireSeat } from '@/shared/wire/room';
import type { IdentityMap } from '../derived/people';

/** The seat of the person with the highest VIP tier, which glows. Null if nobody on stage has one. */
export function throneSeatOf(seats: WireSeat[], known: IdentityMap): number | null {
  let throne: number | null = null;
  let highest = 0;
  for (const seat of seats) {
    const user = known[seatUserId(seat)];
    const tier = user?.identity?.vipTier ?? user?.vipTier ?? 0;
    if (tier <= highest) continue;
    highest = tier;
    throne = seat.seatIndex;
  }
  return throne;
}
