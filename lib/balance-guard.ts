// All changes to the cached wallet between two loads are made here.
import type { QueryClient } from '@tanstack/react-query';
import type { WalletRecord } from '@/shared/wire/wallet';
import { queryClient } from './query-client';
import { APP_QUERY_KEYS } from './query-keys';
import { signOutSteps } from './sign-out';

let latestBalanceVersion = 0;

export const getLatestBalanceVersion = (): number => latestBalanceVersion;
export const resetLatestBalanceVersion = (): void => {
  latestBalanceVersion = 0;
};

// The balance versions of the next user start over.
signOutSteps.register('resetLatestBalanceVersion', resetLatestBalanceVersion);

const queryKey = APP_QUERY_KEYS.user.wallet;

/**
 * Updates the cached wallet, and cancels a running load, which would bring back the old balance. The caller has to load
 * the wallet again after the request that causes this change. If no wallet is cached, it is only marked as stale.
 */
export function changeWallet(
  change: (wallet: WalletRecord) => Partial<WalletRecord>,
  cache: QueryClient = queryClient,
): void {
  const wallet = cache.getQueryData<WalletRecord>(queryKey);
  if (!wallet) return void cache.invalidateQueries({ queryKey });
  void cache.cancelQueries({ queryKey });
  cache.setQueryData<WalletRecord>(queryKey, { ...wallet, ...change(wallet) });
}

/** Puts a gold balance from the server into the cached wallet. False if it is invalid or outdated. */
export function applyWalletBalance(
  cache: QueryClient,
  balance: unknown,
  balanceVersion?: unknown,
  /** Not used yet. */
  _options?: { isSettlement?: boolean },
): boolean {
  if (typeof balance !== 'number' || Number.isNaN(balance)) return false;
  const version = typeof balanceVersion === 'number' && balanceVersion > 0 ? balanceVersion : 0;
  if (version < latestBalanceVersion) return false;
  latestBalanceVersion = version;
  const wasLoading = cache.isFetching({ queryKey }) > 0;
  changeWallet(() => ({ coins: balance, goldCoins: balance }), cache);
  // Load the wallet again: the cancelled request would have updated the other currencies, too.
  if (wasLoading) void cache.invalidateQueries({ queryKey });
  return true;
}
