import type { QueryClient } from '@tanstack/react-query';
import { APP_QUERY_KEYS } from './query-keys';
import { signOutSteps } from './sign-out';

let latestBalanceVersion = 0;

export const getLatestBalanceVersion = (): number => latestBalanceVersion;
export const resetLatestBalanceVersion = (): void => {
  latestBalanceVersion = 0;
};

// The next user's balances count from their own beginning.
signOutSteps.register('resetLatestBalanceVersion', resetLatestBalanceVersion);

/** Puts a pushed gold balance into the cached wallet; gives false for one that is older than a balance applied before. */
export function applyWalletBalance(
  cache: QueryClient,
  balance: unknown,
  balanceVersion?: unknown,
  _options?: { isSettlement?: boolean },
): boolean {
  if (typeof balance !== 'number' || Number.isNaN(balance)) return false;
  const version = typeof balanceVersion === 'number' && balanceVersion > 0 ? balanceVersion : 0;
  if (version < latestBalanceVersion) return false;
  latestBalanceVersion = version;
  cache.setQueryData<Record<string, unknown>>(APP_QUERY_KEYS.user.wallet, (wallet) => ({
    ...wallet,
    coins: balance,
    goldCoins: balance,
  }));
  return true;
}
