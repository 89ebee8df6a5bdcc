// How the chips and the quick buttons change the next bet.

import { formatBet } from '@/features/minigames/round-decor';
import { hues } from '@/ui/theme';

export const FIRST_STAKE = 10_000;
/**
 * Also the result of halving nothing: a stake of 0 or 1,500 becomes 1,000.
 */
const MIN_HALF = 1_000;

export const CHIPS = [1_000, 10_000, 50_000, 100_000, 500_000, 1_000_000] as const;

export const chipLabel = (value: number) => formatBet(value).replace('.0', '');

export interface StakeControl {
  label: string;
  color?: string;
  change: (stake: number, walletCoins?: number) => number;
}

/**
 * Returns a change that adds the amount but stops at the wallet: 9,000 plus 10,000 with 15,000
 * coins gives 15,000. An undefined wallet means no limit.
 */
export const addition =
  (amount: number) =>
  (stake: number, walletCoins = Number.POSITIVE_INFINITY) =>
    Math.min(walletCoins, stake + amount);

/**
 * With an unknown wallet, MAX leaves the stake as it is. 2X adds the stake to itself, so it obeys
 * the same limit.
 */
export const QUICK_BAR: StakeControl[] = [
  ...[1_000, 10_000, 50_000, 100_000].map((amount) => ({
    label: `+${formatBet(amount)}`,
    change: addition(amount),
  })),
  { label: '1/2', change: (stake) => Math.max(MIN_HALF, Math.floor(stake / 2)) },
  { label: '2X', change: (stake, walletCoins) => addition(stake)(stake, walletCoins) },
  { label: 'MAX', color: hues.amber[500], change: (stake, walletCoins = stake) => walletCoins },
  { label: 'CLEAR', color: hues.red[500], change: () => 0 },
];
