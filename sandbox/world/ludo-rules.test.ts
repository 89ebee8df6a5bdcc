import { LUDO_FINISHED, LUDO_YARD } from '@/shared/ludo-moves';
import {
  dealLudo,
  type LudoGame,
  ludoRanking,
  moveLudo,
  passLudo,
  playerToMove,
  quitLudo,
  robotLudoToken,
  rollLudo,
} from './ludo-rules';
import { seededRandom } from './random';
import type { Strength } from './table-matches';

const NOW = 1;
const FIRST_TOKEN = 0;
const random = seededRandom('ludo');
const yard = [LUDO_YARD, LUDO_YARD, LUDO_YARD, LUDO_YARD];
const deal = (mode: LudoGame['mode'] = 'classic', players = ['a', 'b'], places = 1) =>
  dealLudo({ players, mode, itemMode: 'none', places }, random, 0);

/** Player a (red) moves from square 5 to 8, or onto an item on 7. The case places the tokens of player b (yellow). */
function step({ b = yard, shield = 0, item = '' }): LudoGame {
  const game = deal();
  game.sides[0]!.tokens = [5, -1, -1, -1];
  Object.assign(game.sides[1]!, { tokens: b, shieldTurns: shield });
  if (item) game.items = [{ type: item, pos: 7 }];
  return moveLudo(rollLudo(game, 'a', item ? 2 : 3, NOW), 'a', FIRST_TOKEN, random, NOW);
}

test.each<[string, Parameters<typeof step>[0], { next: string; b: number[] }]>([
  ['a plain move ends the turn', {}, { next: 'b', b: yard }],
  ['nobody is captured on a star', { b: [8, -1, -1, -1] }, { next: 'b', b: [8, -1, -1, -1] }],
  ['the item "turn" gives another turn', { item: 'turn' }, { next: 'a', b: yard }],
  [
    'a rocket hits the next token ahead',
    { item: 'rocket', b: [20, 9, -1, -1] },
    { next: 'b', b: [20, -1, -1, -1] },
  ],
  [
    'a shield stops the rocket',
    { item: 'rocket', b: [20, 9, -1, -1], shield: 3 },
    { next: 'b', b: [20, 9, -1, -1] },
  ],
])('%s', (_, setup, expected) => {
  const game = step(setup);
  expect({ next: playerToMove(game), b: game.sides[1]!.tokens }).toEqual(expected);
});

test('sends all captured tokens back to the yard, and gives another roll and access to the home column', () => {
  const game = deal();
  game.sides[0]!.tokens = [5, -1, -1, -1];
  game.sides[1]!.tokens = [7, 7, 9, -1];
  const after = moveLudo(rollLudo(game, 'a', 2, NOW), 'a', FIRST_TOKEN, random, NOW);
  expect(after.sides[1]!.tokens).toEqual([-1, -1, 9, -1]);
  expect(after.sides[0]!.hasCrashedOpponent).toBe(true);
  expect([playerToMove(after), after.phase]).toEqual(['a', 'roll']);
});

test('needs a six to leave the yard', () => {
  expect(rollLudo(deal(), 'a', 5, NOW).phase).toBe('pass');
  expect(rollLudo(deal(), 'a', 6, NOW).eligible).toEqual([0, 1, 2, 3]);
});

test('refuses rolls out of turn, and moves of unknown tokens', () => {
  const unknownToken = 7;
  expect(() => rollLudo(deal(), 'b', 6, NOW)).toThrow();
  expect(() => moveLudo(rollLudo(deal(), 'a', 6, NOW), 'a', unknownToken, random, NOW)).toThrow();
});

test('goes on when one of three players gives up, and is won by the last one left', () => {
  const left = quitLudo(deal('classic', ['a', 'b', 'c']), 'a', NOW);
  expect([left.isOver, playerToMove(left)]).toEqual([false, 'b']);
  const over = quitLudo(left, 'b', NOW);
  expect([over.isOver, ludoRanking(over)[0]]).toEqual([true, 'c']);
});

test('ranks finished players first, and the others by their total progress', () => {
  const game = { ...deal('classic', ['a', 'b', 'c']), home: ['c'] };
  for (const side of game.sides) side.tokens = [side.userId === 'a' ? 20 : 22, -1, -1, -1];
  expect(ludoRanking(game)).toEqual(['c', 'a', 'b']);
});

test.each(['classic', 'quick'] as const)('finishes every %s game between robots', (mode) => {
  for (let seed = 0; seed < 25; seed++) {
    const dice = seededRandom(`dice ${seed}`);
    const players = ['a', 'b', 'c', 'd'].slice(0, 2 + (seed % 3));
    let game = dealLudo({ players, mode, itemMode: 'both', places: 1 + (seed % 2) }, dice, 0);
    for (let now = 1; !game.isOver && now < 20_000; now++) {
      const userId = playerToMove(game);
      if (game.phase === 'roll') game = rollLudo(game, userId, dice.int(1, 6), now);
      else if (game.phase === 'pass') game = passLudo(game, now);
      else game = moveLudo(game, userId, robotLudoToken(game), dice, now);
    }
    expect(game.isOver).toBe(true);
    const winner = game.sides.find(({ userId }) => userId === ludoRanking(game)[0])!;
    expect(winner.tokens.filter((at) => at === LUDO_FINISHED).length).toBeGreaterThanOrEqual(
      mode === 'quick' ? 1 : 4,
    );
  }
});

test.each<[Strength, Strength]>([
  ['normal', 'easy'],
  ['hard', 'normal'],
])('a %s robot wins more games than a %s one', (strong, weak) => {
  const games = Array.from({ length: 200 }, (_, seed) => {
    const dice = seededRandom(`match ${seed}`);
    const [stronger, weaker] = seed % 2 ? ['a', 'b'] : ['b', 'a'];
    let game = dealLudo({ players: ['a', 'b'], mode: 'classic', itemMode: 'none', places: 1 }, dice, 0);
    while (!game.isOver) {
      const userId = playerToMove(game);
      const token = () => robotLudoToken(game, userId === weaker ? weak : strong);
      if (game.phase === 'roll') game = rollLudo(game, userId, dice.int(1, 6), NOW);
      else if (game.phase === 'pass') game = passLudo(game, NOW);
      else game = moveLudo(game, userId, token(), dice, NOW);
    }
    return ludoRanking(game)[0] === stronger;
  });
  expect(games.filter(Boolean).length).toBeGreaterThan(105);
});
