// The court of those who hold a Royal Patent: tasks of the day, honours of the month, heirlooms, and a weekly crown.

export interface DecreeProgress {
  decree: {
    id: string;
    title: string;
    description: string;
    /** Granted when the task is claimed. */
    honorPoints: number;
    /** A cosmetic, lent for this many days. */
    cosmeticReward?: { durationDays: number };
  };
  /** Missing numbers mean 0. */
  currentCount?: number;
  targetCount: number;
  /** Ready to be claimed, or already claimed. */
  isCompleted: boolean;
  isClaimed: boolean;
}

export interface HonorMilestone {
  /** Identifies the milestone. */
  milestone: number | string;
  requiredHonorPoints: number;
  name: string;
  isUnlocked: boolean;
}

export interface HeirloomMilestone {
  months: number;
  isUnlocked: boolean;
  items: { assetKey: string; name: string }[];
}

/** GET /court/overview. Users without a patent only get the first field. */
export interface CourtOverview {
  isPatentHolder: boolean;
  dailyDecrees?: DecreeProgress[];
  honors?: {
    points: number;
    /** As it is shown: "2026-01". */
    period: string;
    milestones: HonorMilestone[];
  };
  seniority?: {
    /** Months in a row. */
    months?: number;
    /** A month was missed. */
    isPaused: boolean;
    milestones: HeirloomMilestone[];
  };
}

export interface CoronationEntry {
  userId: string;
  /** The place on the board. */
  rank: number;
  userName: string;
  avatarUrl?: string | null;
  avatarFrame?: string | null;
  decreesCompleted: number;
  score: number;
}

export interface CoronationCursor {
  score: number;
  id: string;
}

/** GET /court/coronation, the best first. */
export interface CoronationPage {
  items: CoronationEntry[];
  nextCursor?: CoronationCursor | null;
}
