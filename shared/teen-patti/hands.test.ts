/*
 * Parses hands written as text and checks that `teenPattiHand` names each one correctly and scores
 * the list, strongest first, in strictly falling order.
 */
import type { PlayingCard } from '../wire/party-games';
import { teenPattiHand } from './hands';

/**
 * A character's index is its rank, so the two dots put "2" at 2 and "A" at 14.
 */
const RANKS = '..23456789TJQKA';
const hand = (words: string) =>
  words.split(' ').map((word) => ({ rank: RANKS.indexOf(word[0]!), suit: word[1] }) as PlayingCard);

test('ranks hands by the rules of the game', () => {
  const order = [
    ['AS AH AC', 'Trail'],
    ['2S 2H 2C', 'Trail'],
    ['QS KS AS', 'Pure Sequence'],
    ['AH 2H 3H', 'Pure Sequence'],
    ['KD QD JD', 'Pure Sequence'],
    ['4D 3D 2D', 'Pure Sequence'],
    ['AS KH QC', 'Sequence'],
    ['3S AH 2C', 'Sequence'],
    ['4S 3H 2C', 'Sequence'],
    ['AC KC JC', 'Colour'],
    ['5C 3C 2C', 'Colour'],
    ['2C AS AH', 'Pair'],
    ['KC KS AH', 'Pair'],
    ['KC KS QH', 'Pair'],
    ['2C 2S AH', 'Pair'],
    ['AC KS JH', 'High Card'],
    ['AC QS JH', 'High Card'],
    ['5C 3S 2H', 'High Card'],
  ] as const;
  const hands = order.map(([cards]) => teenPattiHand(hand(cards)));
  expect(hands.map(({ name }) => name)).toEqual(order.map(([, name]) => name));
  const scores = hands.map(({ score }) => score);
  // The set drops duplicates, so two hands with equal scores fail the test too.
  expect(scores).toEqual([...new Set(scores)].sort((a, b) => b - a));
});
