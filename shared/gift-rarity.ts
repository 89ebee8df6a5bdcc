// How rare a gift is, by its price in gold.

/** Lowest first. */
export const GIFT_RARITIES = ['common', 'rare', 'epic', 'legendary'] as const;

/**
 * Derived from the list, so a rarity added there also needs an entry in `RARITY_VISUAL_TOKENS`
 * before the code compiles.
 */
export type GiftRarity = (typeof GIFT_RARITIES)[number];

/**
 * Inclusive lower bounds: 100,000 is already rare, 99,999 still common.
 */
export const GIFT_RARITY_THRESHOLDS = { RARE: 100_000, EPIC: 1_000_000, LEGENDARY: 5_000_000 } as const;

/** The price may be text. Anything that is not a number counts as 0. */
export function getGiftRarity(coins: unknown): GiftRarity {
  // '250000' becomes 250,000. 'a rose' and undefined give NaN, which `|| 0` replaces.
  const price = Number(coins) || 0;
  // The highest bound comes first, because a price of 5,000,000 would pass the lower checks too.
  if (price >= GIFT_RARITY_THRESHOLDS.LEGENDARY) return 'legendary';
  if (price >= GIFT_RARITY_THRESHOLDS.EPIC) return 'epic';
  return price >= GIFT_RARITY_THRESHOLDS.RARE ? 'rare' : 'common';
}

/**
 * `satisfies` demands an entry for each rarity, while `as const` keeps the exact values in the
 * type.
 */
export const RARITY_VISUAL_TOKENS = {
  common: {
    borderColors: ['#8D6E63', '#D7CCC8'],
    badgeBg: '#5D4037',
    badgeTextColor: '#D7CCC8',
    glowColor: '#8D6E63',
    themeName: 'bronze',
  },
  rare: {
    borderColors: ['#78909C', '#CFD8DC', '#90A4AE'],
    badgeBg: '#37474F',
    badgeTextColor: '#ECEFF1',
    glowColor: '#78909C',
    themeName: 'steel',
  },
  epic: {
    borderColors: ['#AB47BC', '#FFD700', '#7B1FA2'],
    badgeBg: '#4A148C',
    badgeTextColor: '#FFE082',
    glowColor: '#AB47BC',
    themeName: 'purple_gold',
  },
  legendary: {
    borderColors: ['#FF1744', '#FFD700', '#00E5FF', '#D500F9'],
    badgeBg: '#212121',
    badgeTextColor: '#FFD700',
    glowColor: '#FFD700',
    themeName: 'prismatic_crown',
  },
} as const satisfies Record<GiftRarity, unknown>;
