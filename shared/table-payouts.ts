// Payouts of table games and the quiz. The sandbox pays by these rules, and the screens show them.
import type { PayoutMode } from './wire/table-games';

/** The house's share of a pot, in percent. */
export const HOUSE_PERCENT = 5;

/** The stakes without the house's share. */
export const potOf = (stakes: number): number => Math.floor((stakes * (100 - HOUSE_PERCENT)) / 100);

interface Payout {
  /** The best hand or the winning side gets the whole pot. If missing, the second place may get a share. */
  winner?: 'hand' | 'side';
  /** Whether robots pay a stake. If not, a match against robots alone costs and pays nothing. */
  doRobotsStake?: boolean;
}

const payouts: Record<string, Payout> = {
  'teen-patti': { winner: 'hand', doRobotsStake: true },
  'who-is-the-spy': { winner: 'side' },
};

export const payoutRulesOf = (gameType = ''): Payout => payouts[gameType] ?? {};

/** If the first two share the pot, the second gets one part out of this many. 0 if only two have staked. */
const partsFor = (people: number): number => (people < 3 ? 0 : people === 3 ? 3 : 4);

/** The shares of the first two places as text, such as "2/3" and "1/3". Null if the winner takes all. */
export function sharesOf(people: number): [first: string, second: string] | null {
  const parts = partsFor(people);
  return parts ? [`${parts - 1}/${parts}`, `1/${parts}`] : null;
}

/** Gold for the first place, to the nearest coin, and for the second if there is one. */
export function prizesOf(pot: number, people: number, payoutMode?: PayoutMode): number[] {
  const parts = payoutMode === 'winner_takes_all' ? 0 : partsFor(people);
  const second = parts && pot - Math.round(pot - pot / parts);
  return second ? [pot - second, second] : [pot];
}

export const TRIVIA = {
  questions: 10,
  answerSeconds: 15,
  goldPerAnswer: 200,
  /** Gold for the first three places in a room's quiz. */
  roomPrizes: [5_000, 3_000, 1_000],
};
