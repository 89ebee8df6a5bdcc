// The court of those who hold a Royal Patent: tasks of the day, honours of the month, heirlooms, and a weekly crown.

export interface DecreeProgress {
  decree: {
    id: string;
    title: string;
    description: string;
    /** Granted with the claim. */
    honorPoints: number;
    /** Something to wear for so many days. */
    cosmeticReward?: { durationDays: number };
  };
  currentCount: number;
  targetCount: number;
  /** It can be claimed, or has been. */
  isCompleted: boolean;
  isClaimed: boolean;
}

export interface HonorMilestone {
  /** Names it among the others. */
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

/** GET /court/overview. Nobody but a holder reads more than the first field. */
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
    months: number;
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
