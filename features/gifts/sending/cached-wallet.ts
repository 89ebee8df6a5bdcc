// The balance on screen follows every tap at once; the server's figures replace it afterwards.
import type { QueryClient } from '@tanstack/react-query';
import { WALLET_QUERY_KEY } from '@/hooks/use-wallet';
import type { WalletRecord } from '@/shared/wire/wallet';

function change(cache: QueryClient, isSuperCoin: boolean, next: (amount: number) => number): void {
  // A load that began before would bring back the balance of before.
  void cache.cancelQueries({ queryKey: WALLET_QUERY_KEY });
  cache.setQueryData<Partial<WalletRecord>>(WALLET_QUERY_KEY, (wallet) =>
    isSuperCoin
      ? { ...wallet, superCoins: next(wallet?.superCoins ?? 0) }
      : { ...wallet, coins: next(wallet?.coins ?? 0), goldCoins: next(wallet?.goldCoins ?? 0) },
  );
}

export const debitWallet = (cache: QueryClient, isSuperCoin: boolean, cost: number): void =>
  change(cache, isSuperCoin, (amount) => Math.max(0, amount - cost));

/** Gives back what `debitWallet` took. */
export const refundWallet = (cache: QueryClient, isSuperCoin: boolean, cost: number): void =>
  change(cache, isSuperCoin, (amount) => amount + cost);
