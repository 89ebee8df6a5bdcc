import type { ViruCard } from '@/shared/wire/party-games';
import { dealViru, robotViruMove, stepViru, type ViruGame } from './viru-rules';

const card = (face: string): ViruCard => {
  const [color, value] = face.split(' ') as [ViruCard['color'], string];
  return { id: face, color, value };
};

/** It is the turn of "a", who holds the blue 9 and the given card. */
const game = (change: Partial<ViruGame> = {}, face?: string): ViruGame => ({
  seed: 's',
  seq: 5,
  mode: 'classic',
  order: ['a', 'b', 'c'],
  hands: { a: [...(face ? [face] : []), 'blue 9'].map(card), b: [card('red 1')], c: [card('red 2')] },
  deck: Array.from({ length: 20 }, (_, index) => card(`green ${index}`)),
  pile: [card('red 5')],
  color: 'red',
  turn: 'a',
  direction: 1,
  penalty: 0,
  turnExpiresAt: 0,
  winner: null,
  ...change,
});
/** Two +2 cards were played, so "a" must add another one or draw four cards. */
const plus2: Partial<ViruGame> = { mode: 'stacking', penalty: 4, pile: [card('blue draw2')], color: 'blue' };

test.each<[string, Partial<ViruGame>, string, string, Partial<ViruGame>]>([
  ['the same number changes the colour', {}, 'green 5', 'b', { color: 'green' }],
  ['skip passes over the next player', {}, 'red skip', 'c', {}],
  ['reverse changes the direction', {}, 'red reverse', 'c', { direction: -1 }],
  [
    'reverse between two players gives another turn',
    { order: ['a', 'b'] },
    'red reverse',
    'a',
    { direction: -1 },
  ],
  ['the victim of a +2 also loses the turn', {}, 'red draw2', 'c', { penalty: 0 }],
  [
    'in stacking mode, the next player can answer a +2',
    { mode: 'stacking' },
    'red draw2',
    'b',
    { penalty: 2 },
  ],
  ['in stacking mode, another +2 adds to the penalty', plus2, 'red draw2', 'b', { penalty: 6 }],
  ['a wild card gets the chosen colour', {}, 'wild wild', 'b', { color: 'yellow' }],
])('%s', (_, before, face, turn, expected) => {
  const after = stepViru(
    game(before, face),
    'a',
    { type: 'play', cardId: face, color: face.startsWith('wild') ? 'yellow' : undefined },
    1_000,
  );
  expect(after).toMatchObject({ ...expected, turn, seq: 6 });
  expect(after.hands.a).toEqual([card('blue 9')]);
  // Only in stacking mode does "b" not draw the two cards at once.
  expect(after.hands.b).toHaveLength(face === 'red draw2' && !before.mode ? 3 : 1);
});

test.each<[string, Partial<ViruGame>, string, string]>([
  ['a card with neither the colour nor the number', {}, 'blue 7', 'a'],
  ['a wild card without a colour', {}, 'wild wild', 'a'],
  ['a +4 on a chain of +2', plus2, 'wild wild_draw4', 'a'],
  ['a card of the right colour on a chain of +2', plus2, 'blue 3', 'a'],
  ["somebody else's card", {}, 'red 1', 'a'],
  ['a card out of turn', {}, 'red 1', 'b'],
  ['a card after the end', { winner: 'c' }, 'red 5', 'a'],
])('refuses %s', (_, before, face, userId) => {
  // The red 1 is in the hand of "b".
  const given = game(before, face === 'red 1' ? 'red 3' : face);
  expect(() => stepViru(given, userId, { type: 'play', cardId: face }, 0)).toThrow();
});

test('reshuffles the pile when the deck is too small for a penalty, and draws no more than is left', () => {
  const pile = [card('red 7'), card('red 8'), card('blue draw2')];
  const after = stepViru(game({ ...plus2, pile, deck: [card('green 1')] }), 'a', { type: 'draw' }, 0);
  expect(after).toMatchObject({ penalty: 0, turn: 'b', pile: [card('blue draw2')], deck: [] });
  // The blue 9, and the three cards that were left.
  expect(after.hands.a).toHaveLength(4);
});

test('passes the turn of a player who leaves, and ends when one is left', () => {
  const two = stepViru(game({ direction: -1 }), 'a', { type: 'quit' }, 0);
  expect(two).toMatchObject({ order: ['b', 'c'], turn: 'c', winner: null });
  expect(stepViru(two, 'b', { type: 'quit' }, 0).winner).toBe('c');
});

test('finishes every game between robots without losing or doubling a card', () => {
  for (const mode of ['classic', 'stacking'] as const)
    for (let seed = 0; seed < 30; seed++) {
      let match = dealViru(['a', 'b', 'c', 'd'], mode, `${mode}${seed}`, 0);
      for (let turn = 0; turn < 3_000 && !match.winner; turn++)
        match = stepViru(match, match.turn, robotViruMove(match), 0);
      const cards = [...match.deck, ...match.pile, ...Object.values(match.hands).flat()];
      expect(match.winner).not.toBeNull();
      expect(new Set(cards.map(({ id }) => id)).size).toBe(108);
      expect(cards).toHaveLength(108);
    }
});
