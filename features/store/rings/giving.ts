// Sorts friends for the choice of a recipient, and sends the ring.
import { sendCpRingGift } from '@/features/social/api';
import { COUPLE_KEYS } from '@/features/social/relations';
import { refreshAll } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { CpRing, IntimacyEntry } from '@/shared/wire/social';
import { ringIdOf } from './rings';

export interface RingFriend extends IntimacyEntry {
  id: string;
  name: string;
  isPartner: boolean;
  level: number;
}

/** The partner first, then by intimacy. */
export function friendsForRing(friends: readonly IntimacyEntry[], partnerId?: string): RingFriend[] {
  return friends
    .map((friend): RingFriend => {
      const id = friend.friendId ?? friend.userId ?? '';
      const { hasActiveCpWithUser, isCp, friendshipLevel, intimacyXp = 0 } = friend;
      return {
        ...friend,
        id,
        intimacyXp,
        name: friend.displayName || friend.username || '',
        isPartner: !!hasActiveCpWithUser || !!isCp || (!!partnerId && partnerId === id),
        level: friendshipLevel ?? Math.floor(intimacyXp / 100),
      };
    })
    .sort((a, b) => Number(b.isPartner) - Number(a.isPartner) || b.intimacyXp - a.intimacyXp);
}

export async function giveRing(ring: CpRing, friendId: string): Promise<void> {
  await sendCpRingGift(ringIdOf(ring), friendId, ring.coinCost ?? 0, ring.name ?? '');
  const { bonds, user } = APP_QUERY_KEYS;
  void refreshAll([user.wallet, bonds.rings(), ...COUPLE_KEYS]);
}
