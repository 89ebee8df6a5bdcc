// Milestones of an account, each with a reward that is taken once.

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
  /** Comes by itself and is never claimed. */
  isMedal?: boolean;
  medalKey?: string;
  /** In the table "events", for quests that the application does not know. */
  titleKey?: string;
  descriptionKey?: string;
}
