// The wallet that the phone remembers changes here alone, between two answers of the server.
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

// The next user's balances count from their own beginning.
signOutSteps.register('resetLatestBalanceVersion', resetLatestBalanceVersion);

const queryKey = APP_QUERY_KEYS.user.wallet;

/**
 * Shows what is about to change, or has changed. Stops a load under way, which would bring the figures of before back:
 * whoever calls this reloads the wallet when the deed is done. A wallet that nobody knows stays unknown, not empty.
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

/** Puts a pushed gold balance into the cached wallet; gives false for one that is older than a balance applied before. */
export function applyWalletBalance(
  cache: QueryClient,
  balance: unknown,
  balanceVersion?: unknown,
  /** Nobody asks for it yet. */
  _options?: { isSettlement?: boolean },
): boolean {
  if (typeof balance !== 'number' || Number.isNaN(balance)) return false;
  const version = typeof balanceVersion === 'number' && balanceVersion > 0 ? balanceVersion : 0;
  if (version < latestBalanceVersion) return false;
  latestBalanceVersion = version;
  const wasLoading = cache.isFetching({ queryKey }) > 0;
  changeWallet(() => ({ coins: balance, goldCoins: balance }), cache);
  // It was to bring more than gold.
  if (wasLoading) void cache.invalidateQueries({ queryKey });
  return true;
}
