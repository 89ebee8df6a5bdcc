// Milestones of an account, each with a reward that can be claimed once.

export interface QuestItem {
  name: string;
  durationDays: number;
  /** "frame", "chat_bubble_skin" or another kind, which is shown as a ride. */
  category: string;
  assetKey: string;
}

export interface Quest {
  id: string;
  /** "newcomer", "gifting", "host" or "clan". */
  category: string;
  progress: number;
  target: number;
  completed: boolean;
  claimed: boolean;
  rewardCoins: number;
  rewardItem?: QuestItem | null;
  /** Granted automatically, without a claim. */
  isMedal?: boolean;
  medalKey?: string;
  /** Translation key in the namespace "events", for quests that the application doesn't know. */
  titleKey?: string;
  descriptionKey?: string;
}
