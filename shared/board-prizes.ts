// Gold prizes for the first three places of leaderboards. The boards show them, and the backend pays them.

/** Daily, in each lucky game, for players who have staked enough. */
export const LUCKY_DAY_PRIZES = [200_000, 100_000, 50_000] as const;
export const MIN_STAKE_FOR_PRIZE = 100_000;

/** Weekly, in each table game. */
export const TABLE_WEEK_PRIZES = [100_000, 75_000, 50_000] as const;

/** Weekly, for hosts whose rooms have won battles, between teams or against other rooms. */
export const BATTLE_WEEK_PRIZES = [300_000, 200_000, 100_000] as const;

/** "300K / 200K / 100K". */
export const inShort = (prizes: readonly number[]): string =>
  prizes.map((prize) => `${prize / 1_000}K`).join(' / ');
