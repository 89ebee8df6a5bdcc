/** What a family's tree gives at each stage, from the first on: gold for a watering, and the days of a trial. */
export const TREE_REWARDS = [
  { dailyGold: 10_000, trialDays: 0 },
  { dailyGold: 15_000, trialDays: 3 },
  { dailyGold: 20_000, trialDays: 5 },
  { dailyGold: 25_000, trialDays: 7 },
  { dailyGold: 30_000, trialDays: 10 },
] as const;

/** So many days must somebody have watered to share in a stage. */
export const DAYS_FOR_REWARD = 3;
