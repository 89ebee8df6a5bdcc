// Rules of the coin shop, and its number format.
import { formatNumber } from '@/lib/formatters';
import {
  FIRST_RECHARGE_TIERS,
  HIGHEST_SVIP_TIER,
  type RechargeTier,
  SVIP_EXP_THRESHOLDS,
  type TopUpPack,
} from '@/shared/top-up-packs';

/** Field of a pack with the amount in this currency. */
export type PackCurrency = 'totalGold' | 'superCoins';

/** The pack to preselect: the first one that covers the shortfall, else the default one. */
export function packToBeginWith(
  packs: readonly TopUpPack[],
  shortfall = 0,
  currency: PackCurrency = 'totalGold',
): TopUpPack | undefined {
  const covering = shortfall > 0 && packs.find((pack) => pack[currency] >= shortfall);
  return covering || (packs[2] ?? packs[0]);
}

const OFFER_ORDER: RechargeTier[] = ['B', 'A', 'C'];

/** The first-recharge offers that can be bought: those whose packs are on sale. */
export const tiersOnSale = (packs: readonly TopUpPack[]): RechargeTier[] =>
  OFFER_ORDER.filter((tier) => packs.some(({ id }) => id === FIRST_RECHARGE_TIERS[tier].packId));

/** The first-recharge offer to show, or null if the user has claimed all. */
export const tierToOffer = (
  tiers: readonly RechargeTier[],
  claimed: readonly string[],
): RechargeTier | null => tiers.find((tier) => !claimed.includes(tier)) ?? null;

/** The points that are missing for the next SVIP tier; null at the highest tier. */
export function svipProgress(tier = 0, monthlyExp = 0): { next: number; missing: number } | null {
  if (tier >= HIGHEST_SVIP_TIER) return null;
  const next = tier + 1;
  return { next, missing: Math.max(0, (SVIP_EXP_THRESHOLDS[next] ?? 1_000) - monthlyExp) };
}

/** For example 2,100,000 as "2.1M". */
export function formatPackAmount(amount: number): string {
  const inUnits = (unit: number, sign: string) => `${(amount / unit).toFixed(1).replace(/\.0$/, '')}${sign}`;
  if (amount >= 1_000_000) return inUnits(1_000_000, 'M');
  return amount >= 1_000 ? inUnits(1_000, 'K') : formatNumber(amount);
}
