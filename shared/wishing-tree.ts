/** Rewards of a family's tree by stage: gold for each watering, and for how many days a cosmetic is lent. */
export const TREE_REWARDS = [
  { dailyGold: 10_000, trialDays: 0 },
  { dailyGold: 15_000, trialDays: 3 },
  { dailyGold: 20_000, trialDays: 5 },
  { dailyGold: 25_000, trialDays: 7 },
  { dailyGold: 30_000, trialDays: 10 },
] as const;

/** On how many days a user must have watered the tree to get the reward of a stage. */
export const DAYS_FOR_REWARD = 3;
