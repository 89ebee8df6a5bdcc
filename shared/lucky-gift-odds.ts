// What one unit of a lucky gift can return to its sender. The rules show this table, the backend draws by it.

export interface LuckyGiftChance {
  /** Payout as a multiple of the price. */
  multiplier: number;
  name: string;
  percent: number;
}

export const LUCKY_GIFT_ODDS: readonly LuckyGiftChance[] = [
  { multiplier: 0, name: 'Base Gift', percent: 70.24 },
  { multiplier: 1, name: 'Refund', percent: 15 },
  { multiplier: 2, name: 'Double', percent: 10 },
  { multiplier: 5, name: 'Lucky', percent: 3 },
  { multiplier: 10, name: 'Super', percent: 1.5 },
  { multiplier: 50, name: 'Mega', percent: 0.2 },
  { multiplier: 100, name: 'Epic', percent: 0.05 },
  { multiplier: 500, name: 'Jackpot', percent: 0.01 },
];

/** Wins from this multiplier on are announced to everybody. */
export const BIG_WIN_MULTIPLIER = 50;

/** The most that a user can win with lucky gifts in a day, beyond what they have paid for them. */
export const LUCKY_GIFT_DAY_CAP = 20_000_000;
