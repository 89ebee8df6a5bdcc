// Updates the cached balance with each tap. The server's balance replaces it afterwards.
import type { QueryClient } from '@tanstack/react-query';
import { changeWallet, invalidateWallet, normalizeWalletBalances } from '@/hooks/use-wallet';
import { APP_QUERY_KEYS } from '@/lib/query-keys';

function change(cache: QueryClient, isSuperCoin: boolean, next: (amount: number) => number): void {
  changeWallet((wallet) => {
    const { goldCoins, superCoins } = normalizeWalletBalances(wallet);
    if (isSuperCoin) return { superCoins: next(superCoins) };
    const gold = next(goldCoins);
    return { coins: gold, goldCoins: gold };
  }, cache);
}

export const debitWallet = (cache: QueryClient, isSuperCoin: boolean, cost: number): void =>
  change(cache, isSuperCoin, (amount) => Math.max(0, amount - cost));

/** Reverts `debitWallet`. */
export const refundWallet = (cache: QueryClient, isSuperCoin: boolean, cost: number): void =>
  change(cache, isSuperCoin, (amount) => amount + cost);

const { bonds, user } = APP_QUERY_KEYS;
const CHANGED_BY_GIFTS = [user.giftWall(), bonds.couple(), bonds.intimacy(), bonds.intimateFriends];

/** Call it after each gift. The sender may look at once whether they are the receiver's top gifter now. */
export function refreshAfterGift(cache: QueryClient): void {
  invalidateWallet(cache);
  for (const queryKey of CHANGED_BY_GIFTS) void cache.invalidateQueries({ queryKey });
}
