/** One reward of the season pass, or several in a bundle. */
export interface SeasonReward {
  /** "coins", "superCoins", "diamonds", "svip_voucher", "bundle", or the kind of a cosmetic. */
  type: string;
  name?: string;
  amount?: number;
  coins?: number;
  superCoins?: number;
  diamonds?: number;
  count?: number;
  svipTier?: number;
  /** A key of the store, or the path of an asset. */
  itemKey?: string;
  category?: string;
  previewUrl?: string;
  items?: SeasonReward[];
}

export interface SeasonTier {
  /** From 1. */
  tier: number;
  xpRequired: number;
  freeReward?: SeasonReward | null;
  premiumReward?: SeasonReward | null;
}

export interface Season {
  id: string;
  number: number;
  name?: string;
  endsAt: string;
  /** Super coins. */
  premiumPrice?: number;
  tiers?: SeasonTier[];
}

/** The time between two seasons. */
export interface SeasonGap {
  isGap?: boolean;
  nextSeasonStartsAt?: string;
  previousSeasonNumber?: number;
  nextSeasonNumber?: number;
}

/** GET /season/current */
export interface SeasonAnswer {
  season?: Season | null;
  isGap?: boolean;
  gap?: SeasonGap | null;
}

export type SeasonTrack = 'free' | 'premium';

export interface SeasonQuest {
  id: string;
  /** "daily" or "season". */
  type: string;
  name?: string;
  description?: string;
  /** What is counted. Also selects the icon. */
  eventKind?: string;
  currentValue?: number;
  target: number;
  completed?: boolean;
  xpReward: number;
  /** False for a bonus quest: one that requires coins, or a room of one's own. */
  isFreePlayer?: boolean;
}

/** GET /season/me */
export interface SeasonProgress {
  /** The highest tier that the user has reached. */
  tier?: number;
  premium?: boolean;
  claims?: { tier: number; track: SeasonTrack }[];
  quests?: SeasonQuest[];
  isGap?: boolean;
  gap?: SeasonGap | null;
}
