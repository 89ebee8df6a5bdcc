/** Users rise on the blue track by giving gifts, and on the pink track by receiving them. */
export type LevelTrack = 'blue' | 'pink';

/** GET /me/progression */
export interface Progression {
  blueLevel: number;
  /** Experience inside the current level. */
  blueLevelProgress: number;
  pinkLevel: number;
  pinkLevelProgress: number;
  /** Such as "blue_10". */
  claimedMilestones: string[];
}

export interface LevelCosmetic {
  /** "frame", "bubble", "ride" or another slot. */
  slot: string;
  name?: string;
  bubbleStyleId?: string | null;
  key?: string;
  asset?: { url?: string | null; posterUrl?: string | null } | null;
}

/** A reward that is lent for some days. */
export interface LevelTrial {
  /** "cosmetic", "customId", "vip" or "svip". */
  type: string;
  label: string;
  days: number;
  cosmetic?: LevelCosmetic | null;
}

export interface LevelReward {
  /** The milestone: 5, 10, … 180. */
  level: number;
  /** Gold. */
  bonusCoins?: number;
  cosmetics?: LevelCosmetic[];
  trials?: LevelTrial[];
}

/** GET /levels/rewards */
export type LevelRewards = Partial<Record<LevelTrack, LevelReward[]>>;

/** POST /progression/claim-milestone */
export interface MilestoneClaim {
  granted?: { type: string; label: string }[];
}
