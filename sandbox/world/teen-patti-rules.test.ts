import type { PlayingCard } from '@/shared/wire/party-games';
import {
  dealTeenPatti,
  potIn,
  quitTeenPatti,
  rightsOf,
  robotTeenPattiMove,
  stepTeenPatti,
  type TeenPattiAction,
  type TeenPattiGame,
  teenPattiViewFor,
} from './teen-patti-rules';

/** Three cards of one rank, the best kind of hand. */
const trailOf = (rank: number) => ['S', 'H', 'C'].map((suit) => ({ rank, suit }) as PlayingCard);

/** "a" is the dealer, so "b" begins. "c" has the best hand and "a" the worst. */
const start = (players = ['a', 'b', 'c'], isMuflis = false): TeenPattiGame => ({
  ...dealTeenPatti(players, 100, isMuflis, 'seed', 0),
  hands: Object.fromEntries(players.map((id, place) => [id, trailOf(5 + place)])),
});

/** The value is the multiplier of a bet, or the answer to a sideshow. */
type Move = [userId: string, action: TeenPattiAction['type'], value?: number | boolean];
const play = (game: TeenPattiGame, ...moves: Move[]) =>
  moves.reduce(
    (held, [userId, type, value]) =>
      stepTeenPatti(held, userId, { type, multiplier: value, accept: value } as TeenPattiAction, 1_000),
    game,
  );
const ROUND: Move[] = [
  ['b', 'chaal', 1],
  ['c', 'chaal', 1],
  ['a', 'chaal', 1],
];

test('makes players who have seen their cards bet twice as much as blind ones, and doubles the stake after a doubled bet', () => {
  const game = play(start(), ['b', 'chaal', 2], ['c', 'see'], ['c', 'chaal', 2], ['a', 'chaal', 1]);
  expect(game).toMatchObject({ stake: 200, bets: { a: 300, b: 300, c: 500 }, round: 2, turn: 'b' });
  expect(potIn(play(game, ['b', 'chaal', 1], ['c', 'chaal', 4]))).toBe(2_100);
});

test.each<[string, Move[]]>([
  [
    'a player who has seen the cards bets as little as a blind one',
    [
      ['b', 'see'],
      ['b', 'chaal', 1],
    ],
  ],
  ['a blind player bets four times the stake', [['b', 'chaal', 4]]],
  ['the stake is negative', [['b', 'chaal', -2]]],
  ["it is another player's turn", [['a', 'chaal', 1]]],
  ['a player asks for a show while three are in', [...ROUND, ['b', 'show']]],
  [
    'a player asks for a show in the first round',
    [
      ['b', 'pack'],
      ['c', 'show'],
    ],
  ],
  ['a blind player asks for a sideshow', [...ROUND, ['a', 'see'], ['b', 'sideshow']]],
  [
    'somebody else answers a sideshow',
    [...ROUND, ['a', 'see'], ['b', 'see'], ['b', 'sideshow'], ['c', 'resolve', true]],
  ],
  [
    'a player bets while a sideshow is open',
    [...ROUND, ['a', 'see'], ['b', 'see'], ['b', 'sideshow'], ['b', 'chaal', 2]],
  ],
])('refuses a move when %s', (_, moves) => {
  const before = play(start(), ...moves.slice(0, -1));
  expect(() => play(before, moves.at(-1)!)).toThrow();
});

test('folds the weaker hand of a sideshow, and allows no second request after a refusal', () => {
  const asked = play(start(), ...ROUND, ['a', 'see'], ['b', 'see'], ['b', 'sideshow']);
  expect(teenPattiViewFor(asked, 'a', []).sideshowPending).toEqual({ toUserId: 'a' });
  expect(play(asked, ['a', 'resolve', true])).toMatchObject({ folded: ['a'], turn: 'b', winners: null });
  const declined = play(asked, ['a', 'resolve', false]);
  expect(declined).toMatchObject({ folded: [], turn: 'b' });
  expect(rightsOf(declined, 'b')).toMatchObject({ canSideshow: false, canChaal: true });
  expect(quitTeenPatti(asked, 'a', 0)).toMatchObject({ sideshow: null, turn: 'b', folded: ['a'] });
});

test.each([
  ['the best hand wins a show', false, ['c']],
  ['the lowest hand wins in Muflis', true, ['b']],
])('%s, and cards are hidden until then', (_, isMuflis, winners) => {
  const before = play(start(undefined, isMuflis), ...ROUND.slice(0, 2), ['a', 'pack']);
  expect(teenPattiViewFor(before, 'b', []).myCards).toBeUndefined();
  expect(JSON.stringify(teenPattiViewFor(before, 'b', []))).not.toContain('rank');
  const after = play(before, ['b', 'show']);
  const seen = teenPattiViewFor(after, 'a', []);
  expect(after.winners).toEqual(winners);
  expect(seen).toMatchObject({ isRoundOver: true, winnerUserIds: winners, winningHandName: 'Trail' });
  expect(teenPattiViewFor(after, null, []).players!.map(({ cards }) => cards?.length)).toEqual([
    undefined,
    3,
    3,
  ]);
});

test('lets the last player win without showing cards', () => {
  const after = play(start(), ['b', 'pack'], ['c', 'pack']);
  expect(after).toMatchObject({ winners: ['a'], isShown: false });
  expect(JSON.stringify(teenPattiViewFor(after, null, []))).not.toContain('rank');
});

test('finishes every game between robots', () => {
  for (let seed = 0; seed < 60; seed++) {
    let game = dealTeenPatti(
      ['a', 'b', 'c', 'd'].slice(0, 2 + (seed % 3)),
      100,
      seed % 2 === 0,
      `${seed}`,
      0,
    );
    for (let count = 0; count < 500 && !game.winners; count++)
      game = stepTeenPatti(game, game.sideshow?.to ?? game.turn, robotTeenPattiMove(game), 0);
    expect(game.winners).not.toBeNull();
  }
});
