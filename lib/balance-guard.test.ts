/*
 * Sends a series of balances through `applyWalletBalance` on a cache of its own and compares the
 * answers and the final wallet.
 */
import { QueryClient } from '@tanstack/react-query';
import { applyWalletBalance, resetLatestBalanceVersion } from './balance-guard';

test('ignores invalid balances, and those that are older than the last one', () => {
  const cache = new QueryClient();
  cache.setQueryData(['wallet'], { superCoins: 7 });
  resetLatestBalanceVersion();
  // The order matters, as each accepted version becomes the limit: after 10, version 9 is refused
  // but another 10 passes. A missing or negative version counts as 0.
  const attempts: [unknown, unknown, boolean][] = [
    [100, undefined, true],
    ['200', 5, false],
    [Number.NaN, 5, false],
    [300, 10, true],
    [400, 9, false],
    [500, 10, true],
    [600, undefined, false],
    [700, -1, false],
  ];
  const answers = attempts.map(([balance, version]) => applyWalletBalance(cache, balance, version));
  expect(answers).toEqual(attempts.map(([, , isApplied]) => isApplied));
  expect(cache.getQueryData(['wallet'])).toEqual({ coins: 500, goldCoins: 500, superCoins: 7 });
  cache.clear();
});
