/*
 * Covers both sides of a carrom or pool shot: before it, the limits of a stroke and the reasons to
 * refuse one; after it, the callouts, the sound and the returned pieces. The callout tests share
 * three players, and the pool stroke tests share one state and one aim, of which a case changes at
 * most one field.
 */
import type { PoolState } from '@/shared/wire/table-games';
import { carromCallouts, carromRulingSound, carromStroke, returnedPieces } from './carrom-shots';
import { type PoolAim, poolCallouts, poolRefusal, poolStroke } from './pool-shots';

const players = [
  { userId: 'me', displayName: 'Asha Rao' },
  { userId: 'other', displayName: 'Ravi Kumar' },
  { userId: 'x' },
];
const ruling = (type: string, userId: string, reason?: string) => ({ type, userId, reason });

test('rulings show the first names of other players, and cause at most one sound', () => {
  const carrom = [
    ruling('queen_covered', 'me'),
    ruling('coin_returned', 'other', 'due'),
    ruling('foul', 'x'),
    ruling('new', 'x'),
  ];
  // Four rulings give three texts, because "new" has no words. Player x has neither a display name
  // nor a username and becomes PLAYER.
  expect(carromCallouts(carrom, players, 'me').map(({ text }) => text)).toEqual([
    'QUEEN COVERED +3',
    'RAVI: DUE PAID · COIN RETURNS',
    'PLAYER: FOUL',
  ]);
  // The reversed list has the returned coin before the queen, and the queen still decides.
  const sounds = [
    carrom,
    [...carrom].reverse(),
    [ruling('queen_pocketed', 'me')],
    [ruling('coin_returned', 'me')],
  ];
  expect(sounds.map(carromRulingSound)).toEqual(['covered', 'covered', null, 'reborn']);
  const pool = [
    ruling('foul', 'other', 'no_hit'),
    ruling('group_assigned', 'me', 'solids'),
    ruling('group_assigned', 'other', 'stripes'),
  ];
  expect(poolCallouts(pool, players, 'me').map(({ text }) => text)).toEqual([
    'RAVI: NO BALL HIT · BALL IN HAND',
    'YOU ARE SOLIDS',
    'RAVI IS STRIPES',
  ]);
});

test('limits the power and the position of a carrom stroke', () => {
  // A pull of 2 is cut to 1. 0.0422 × 0.71 is about 0.02996, just under the minimum of 0.03.
  expect([1, 2, 0.0422].map((pull) => carromStroke(0, pull, 0.9).power)).toEqual([0.71, 0.71, 0.03]);
  // 0.9 and 0 lie beyond the two ends of the striker's range.
  expect([carromStroke(0, 1, 0.9).strikerX, carromStroke(0, 1, 0).strikerX]).toEqual([0.57, 0.17]);
});

test('finds the carrom pieces that returned to the board, without the striker', () => {
  const piece = { id: 'w', type: 'white' as const, x: 0, y: 0 };
  // "w" is found by comparing the lists, and the queen by its ruling alone, since it is in neither
  // list.
  const back = returnedPieces(
    [{ ...piece, isPocketed: true }],
    [{ ...piece, isPocketed: false }],
    [
      { type: 'queen_returned', pieceId: 'queen' },
      { type: 'coin_returned', pieceId: 'striker' },
    ],
  );
  expect([...back]).toEqual(['w', 'queen']);
});

const state = {
  ballInHand: true,
  balls: [{ id: '1', x: 1, y: 0.6, isPocketed: false }],
} as unknown as PoolState;
const aim: PoolAim = {
  theta: -1,
  pull: 1,
  spin: { x: 0, y: 0.5 },
  calledPocket: null,
  handPos: { x: 0.5, y: 0.6 },
  isPlaced: true,
};
const [PRO, CASUAL] = [true, false];

test('a pool stroke needs a placed cue ball and, in pro mode, a called pocket', () => {
  // The cases follow the order of the checks. The second spot is only 0.01 from the ball at (1,
  // 0.6); the third is far from it, so the spot itself must be the reason. The last two cases
  // differ only in the mode.
  const refusals = [
    poolRefusal(state, { ...aim, isPlaced: false }, PRO),
    poolRefusal(state, { ...aim, handPos: { x: 1.01, y: 0.6 } }, PRO),
    poolRefusal(state, { ...aim, handPos: { x: 0.0785, y: 0.0785 } }, CASUAL),
    poolRefusal(state, aim, PRO),
    poolRefusal(state, aim, CASUAL),
  ];
  expect(refusals.map((text) => text?.split(' ').slice(0, 3).join(' ') ?? null)).toEqual([
    'Tap on the',
    'Tap a free',
    'Tap a free',
    'Tap a pocket',
    null,
  ]);
});

test('a pool stroke has a positive angle, and a position of the cue ball only if the user could place it', () => {
  // `spinX` and `calledPocketIndex` are absent, because the sideways spin is 0 and no pocket was
  // called.
  expect(poolStroke(state, aim)).toEqual({
    angle: 2 * Math.PI - 1,
    power: 0.5,
    spinY: 0.5,
    cueBallPos: { x: 0.5, y: 0.6 },
  });
  // The aim still has a `handPos`; without ball in hand it must not be passed on.
  expect(poolStroke({ ballInHand: false }, aim)).not.toHaveProperty('cueBallPos');
});
