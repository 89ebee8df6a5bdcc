/*
 * Turns the rank numbers and suit letters of cards into shapes, colours, labels and spoken names.
 * The fallbacks have to agree: an unknown suit such as 'X' is drawn, coloured and named as a
 * spade.
 */
import { hues } from '@/ui/theme';

// The names and symbols of playing cards.

/** SVG paths in a box of 24 × 24. */
const SHAPES = {
  S: 'M12 1.6C14.6 6 21.8 9.3 21.8 14.4A4.6 4.6 0 0 1 13.3 16.9Q13.7 20.3 16.2 22.4H7.8Q10.3 20.3 10.7 16.9A4.6 4.6 0 0 1 2.2 14.4C2.2 9.3 9.4 6 12 1.6z',
  H: 'M12 22C8.6 17.6 1.8 14 1.8 8.2A5.3 5.3 0 0 1 12 6.1A5.3 5.3 0 0 1 22.2 8.2C22.2 14 15.4 17.6 12 22z',
  C: 'M12 1.8A4.7 4.7 0 0 1 15.7 9.4A4.7 4.7 0 1 1 13.3 16.6Q13.7 20.2 16.2 22.4H7.8Q10.3 20.2 10.7 16.6A4.7 4.7 0 1 1 8.3 9.4A4.7 4.7 0 0 1 12 1.8z',
  D: 'M12 1.4Q15.4 7.4 20.2 12Q15.4 16.6 12 22.6Q8.6 16.6 3.8 12Q8.6 7.4 12 1.4z',
};
const NAMES: Record<string, string> = { S: 'spades', H: 'hearts', C: 'clubs', D: 'diamonds' };
/**
 * The ace is 14, above the king. A rank of 1 would be labelled "1", not "A".
 */
const RANK_LETTERS: Record<number, string> = { 11: 'J', 12: 'Q', 13: 'K', 14: 'A' };

/** Unknown suits are drawn as spades. */
export const suitShape = (suit: string): string =>
  Object.hasOwn(SHAPES, suit) ? SHAPES[suit as keyof typeof SHAPES] : SHAPES.S;

/**
 * Only the two red suits are tested, so unknown ones come out dark, matching their spade shape.
 */
export const suitColor = (suit: string): string =>
  suit === 'H' || suit === 'D' ? hues.red[600] : hues.slate[900];

export const rankLabel = (rank: number): string => RANK_LETTERS[rank] ?? String(rank);

/** For screen readers. */
export const cardName = ({ rank, suit }: { rank: number; suit: string }): string =>
  `${rankLabel(rank)} of ${NAMES[suit] ?? 'spades'}`;
