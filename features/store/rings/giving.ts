// Which friend gets the ring, and how it gets there once.
import { sendCpRingGift } from '@/features/social/api';
import { getWallet, normalizeWalletBalances, WALLET_QUERY_KEY } from '@/hooks/use-wallet';
import { queryClient } from '@/lib/query-client';
import { isOpenQuestion } from '@/lib/server-error';
import type { CpRing, IntimacyEntry } from '@/shared/wire/social';
import type { WalletRecord } from '@/shared/wire/wallet';
import { refresh } from '../refresh';
import { ringIdOf } from './rings';

export interface RingFriend extends IntimacyEntry {
  id: string;
  name: string;
  isPartner: boolean;
  level: number;
}

/** The partner first, then the closest. */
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

const superCoinsIn = (wallet?: WalletRecord) => wallet && normalizeWalletBalances(wallet).superCoins;

/** Sends the ring. When no answer came, the wallet tells whether it has been paid. */
export async function giveRing(ring: CpRing, friendId: string): Promise<void> {
  const before = superCoinsIn(queryClient.getQueryData<WalletRecord>(WALLET_QUERY_KEY));
  try {
    await sendCpRingGift(ringIdOf(ring), friendId);
  } catch (error) {
    if (!isOpenQuestion(error) || before === undefined) throw error;
    const wallet = await queryClient
      .fetchQuery({ queryKey: WALLET_QUERY_KEY, queryFn: getWallet })
      .catch(() => undefined);
    const after = superCoinsIn(wallet);
    if (after === undefined || before - after !== ring.coinCost) throw error;
  }
  refresh('wallet', 'intimacy-friends', 'cp-ring-showcase', 'cp-profile');
}
