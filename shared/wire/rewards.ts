/** A cosmetic lent for a day. */
export interface TrialItem {
  /** "frame", "bubble" or "ride". */
  slot: string;
  name: string;
  key: string;
}

export interface RewardDay {
  /** 1 to 7. */
  day: number;
  type?: string;
  /** Gold coins. */
  amount?: number;
  itemName?: string;
  items?: TrialItem[];
}

/** GET /economy/daily-login-status */
export interface DailyLoginStatus {
  /** Which day of the cycle today is. */
  currentStreak?: number;
  isClaimedToday?: boolean;
  rewards?: RewardDay[];
}

export interface TopSpender {
  /** 1 to 3. */
  rank: number;
  userId?: string | null;
  displayName: string;
  avatarUrl?: string | null;
  avatarFrame?: string | null;
  isAnonymous?: boolean;
  title?: string;
  /** As the server shortens it: "1.2M". */
  compactSpent: string;
}

/** GET /economy/daily-spotlight */
export interface DailySpotlight {
  enabled?: boolean;
  top3?: TopSpender[];
  hasSaluted?: boolean;
  saluteCount?: number;
  /** Why there are no winners. */
  reason?: string;
  threshold?: number;
}

export interface SaluteAnswer {
  saluteCount?: number;
  /** False if this phone has already had its rewards today. The salute still counts. */
  allowed?: boolean;
  alreadySaluted?: boolean;
}
