// What the first three of the boards win in gold. Boards announce these rows, and the backend pays them.

/** Of a day in each lucky game, for who has staked enough. */
export const LUCKY_DAY_PRIZES = [200_000, 100_000, 50_000] as const;
export const MIN_STAKE_FOR_PRIZE = 100_000;

/** Of a week at each kind of table. */
export const TABLE_WEEK_PRIZES = [100_000, 75_000, 50_000] as const;

/** Hosts whose rooms have won battles in a week: between teams, and between rooms. */
export const BATTLE_WEEK_PRIZES = [300_000, 200_000, 100_000] as const;

/** "300K / 200K / 100K". */
export const inShort = (prizes: readonly number[]): string =>
  prizes.map((prize) => `${prize / 1_000}K`).join(' / ');
