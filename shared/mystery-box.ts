import type { ChestTier } from './wire/minigames';

/** The chests and their prices in gold, the cheapest first. */
export const CHEST_TIERS = {
  blue: { name: 'Sapphire Chest', cost: 10_000 },
  green: { name: 'Emerald Chest', cost: 100_000 },
  purple: { name: 'Royal Chest', cost: 1_000_000 },
} as const satisfies Record<ChestTier, { name: string; cost: number }>;
