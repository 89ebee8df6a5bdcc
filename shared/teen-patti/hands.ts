// What three cards are worth in Teen Patti.
import type { PlayingCard } from '../wire/party-games';

const NAMES = ['High Card', 'Pair', 'Colour', 'Sequence', 'Pure Sequence', 'Trail'];

export interface TeenPattiHand {
  name: string;
  /** Higher hands have higher scores. */
  score: number;
}

/** A-K-Q is the highest run, A-2-3 the second; 0 is none. */
function runOf([high = 0, middle = 0, low = 0]: number[]): number {
  // 13.5 puts this run between K-Q-J at 13 and A-K-Q at 14.
  if (high === 14 && middle === 3 && low === 2) return 13.5;
  return high - middle === 1 && middle - low === 1 ? high : 0;
}

export function teenPattiHand(cards: readonly PlayingCard[]): TeenPattiHand {
  const ranks = cards.map(({ rank }) => rank).sort((a, b) => b - a);
  const [high = 0, middle = 0, low = 0] = ranks;
  const isColour = cards.every(({ suit }) => suit === cards[0]?.suit);
  const run = runOf(ranks);
  // With ranks up to 14, a later card never outweighs an earlier one, and no hand reaches the next
  // kind's million. A pair of twos with an ace gives 1,000,000 + 20,000 + 1,400 = 1,021,400.
  const valued = (kind: number, first: number, second = 0, third = 0): TeenPattiHand => ({
    name: NAMES[kind]!,
    score: kind * 1_000_000 + first * 10_000 + second * 100 + third,
  });
  if (high === low) return valued(5, high);
  // Must precede the colour check, or a run in one suit would count only as Colour.
  if (run > 0) return valued(isColour ? 4 : 3, run);
  if (isColour) return valued(2, high, middle, low);
  // In sorted ranks, the middle card is part of any pair, and the odd card breaks ties.
  if (high === middle || middle === low) return valued(1, middle, high === middle ? low : high);
  return valued(0, high, middle, low);
}
