// Updates the cached balance with each tap. The server's balance replaces it afterwards.
import type { QueryClient } from '@tanstack/react-query';
import { changeWallet } from '@/hooks/use-wallet';

function change(cache: QueryClient, isSuperCoin: boolean, next: (amount: number) => number): void {
  changeWallet(({ coins = 0, goldCoins = coins, superCoins = 0 }) => {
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
