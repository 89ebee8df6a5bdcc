// What is won at tables and in the quiz. The sandbox pays by it; forms, lobbies and rules sheets tell it.
import type { PayoutMode } from './wire/table-games';

/** What the house keeps of a pot, in percent. */
export const HOUSE_PERCENT = 5;

/** What it leaves of the stakes. */
export const potOf = (stakes: number): number => Math.floor((stakes * (100 - HOUSE_PERCENT)) / 100);

interface Payout {
  /** Who wins all that is left of the pot. Elsewhere there may be a second place. */
  winner?: 'hand' | 'side';
  /** Robots bring gold, too. Elsewhere who plays against them alone stakes and wins nothing. */
  doRobotsStake?: boolean;
}

const payouts: Record<string, Payout> = {
  'teen-patti': { winner: 'hand', doRobotsStake: true },
  'who-is-the-spy': { winner: 'side' },
};

export const payoutOf = (gameType = ''): Payout => payouts[gameType] ?? {};

/** Where the first two share, the second gets one part of so many; nothing where only two have staked. */
const partsFor = (people: number): number => (people < 3 ? 0 : people === 3 ? 3 : 4);

/** "2/3" and "1/3"; null where the winner takes all. */
export function sharesOf(people: number): [first: string, second: string] | null {
  const parts = partsFor(people);
  return parts ? [`${parts - 1}/${parts}`, `1/${parts}`] : null;
}

/** Gold for the first place, and for the second where there is one. */
export function prizesOf(pot: number, people: number, payoutMode?: PayoutMode): number[] {
  const parts = payoutMode === 'winner_takes_all' ? 0 : partsFor(people);
  const second = parts && Math.floor(pot / parts);
  return second ? [pot - second, second] : [pot];
}

export const TRIVIA = {
  questions: 10,
  answerSeconds: 15,
  goldPerAnswer: 200,
  /** For the first three of a room. */
  roomPrizes: [5_000, 3_000, 1_000],
};
