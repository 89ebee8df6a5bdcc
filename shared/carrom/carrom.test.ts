import type { Keyframe } from '../shots/record';
import {
  carromAimTarget,
  carromViewQuarters,
  clampCarromAimGuide,
  isInCarromPocket,
  rotateBoardPoint,
  screenDirToAngle,
} from './board';
import { type DiscMoment, discFrame } from './disc-motion';
import { createImpactTracker, lastAtOrBefore, pocketDropsFromEvents } from './impacts';
import { carromShotDirection, startCarromShotLocally } from './simulation';

const POCKETED = true;
const coin = (x: number, y: number, isPocketed = false) => ({ id: 'w', x, y, isPocketed });
const frames = (...list: [number, Keyframe['positions']][]): Keyframe[] =>
  list.map(([frameIndex, positions]) => ({ frameIndex, positions }));

test('every viewer sees the board from their own side', () => {
  const two = [{ userId: 'a' }, { userId: 7 }];
  const four = [...two, { userId: 'c' }, { userId: 'd' }];
  expect(carromViewQuarters({}, 'a')).toBe(0);
  expect(carromViewQuarters({ players: two, currentTurnIndex: 1 }, 'a')).toBe(2);
  expect(carromViewQuarters({ players: two, currentTurnIndex: 1 }, '7')).toBe(0);
  expect(carromViewQuarters({ players: four, currentTurnIndex: 7 }, 'nobody')).toBe(1);
  expect(carromViewQuarters({ players: [{ userId: 'a', side: 3 }], currentTurnIndex: 0 }, 'x')).toBe(3);
});

test('turns points of the drawn board by quarter turns, also backwards', () => {
  expect(rotateBoardPoint(90, 50, 100, -3)).toEqual({ x: 50, y: 90 });
});

test('converts directions on the screen to angles on the board', () => {
  expect([screenDirToAngle(1, 0), screenDirToAngle(0, -1), screenDirToAngle(0, 1)]).toEqual([
    expect.closeTo(0),
    Math.PI / 2,
    (3 * Math.PI) / 2,
  ]);
});

test('the aim finds the first piece or wall', () => {
  const from = { x: 0.37, y: 0.109 };
  expect(carromAimTarget(from, Math.PI / 2, [])).toMatchObject({ hit: -1, outY: -1 });
  expect(carromAimTarget(from, Math.PI / 2, []).len).toBeCloseTo(0.6105, 9);
  const ahead = carromAimTarget(from, 0, [coin(0.45, 0.109, POCKETED), coin(0.38, 0.109), coin(0.5, 0.109)]);
  expect(ahead).toMatchObject({ hit: 2, outX: 1 });
  expect(ahead.len).toBeCloseTo(0.0945, 9);
  expect(carromAimTarget({ x: 0.73, y: 0.3 }, 0, []).len).toBe(0);
});

test('limits the length of the aim line', () => {
  expect([clampCarromAimGuide(0.5), clampCarromAimGuide(0.2), clampCarromAimGuide(0.5, 0.6)]).toEqual([
    0.296, 0.2, 0.5,
  ]);
});

test('a disc is in a pocket when its centre is near enough', () => {
  expect([isInCarromPocket({ x: 0.04, y: 0.0649 }), isInCarromPocket({ x: 0.04, y: 0.0651 })]).toEqual([
    true,
    false,
  ]);
});

test('the direction of a stroke is exact, so a straight one does not drift', () => {
  for (const angle of [Math.PI / 2, (5 * Math.PI) / 2, (-3 * Math.PI) / 2])
    expect(Math.abs(carromShotDirection(angle).cos)).toBeLessThan(1e-15);
  for (let angle = -7; angle < 14; angle += 0.37) {
    const { cos, sin } = carromShotDirection(angle);
    expect([cos, sin]).toEqual([expect.closeTo(Math.cos(angle), 14), expect.closeTo(Math.sin(angle), 14)]);
  }
});

test('reports pocketed pieces in the order of the pockets', () => {
  const pieces = [
    { id: 'far', x: 0.7, y: 0.7, isPocketed: false },
    { id: 'near', x: 0.04, y: 0.04, isPocketed: false },
    { id: 'gone', x: 0.3, y: 0.3, isPocketed: true },
  ];
  const shot = startCarromShotLocally(pieces, { angle: 0, power: 0.03, strikerX: 0.37 });
  expect(shot.advance(0)).toBe(false);
  shot.advance(1);
  expect(shot.events.map(({ bodyAId }) => bodyAId)).toEqual(['near', 'far']);
  // The piece that was pocketed before the shot is not part of it.
  expect(Object.keys(shot.keyframes[0]!.positions)).toEqual(['striker', 'near', 'far']);
});

test('reports one impact per contact with a disc or wall, and none for discs that touched before the shot', () => {
  const at = (x: number) => ({ a: [400, 740], b: [x, 740] }) as Keyframe['positions'];
  const list = frames([0, at(460)], [1, at(470)], [2, at(500)], [3, at(470)], [4, at(465)]);
  const tracker = createImpactTracker();
  expect(tracker.push(list.slice(0, 3))).toEqual([]);
  expect(tracker.push(list)).toEqual([
    expect.objectContaining({ t: 3, a: 'a', b: 'b', nx: 1, speed: expect.closeTo(0.45, 9) }),
  ]);
  const wall = frames([0, { a: [200, 740] }], [1, { a: [54, 740] }], [2, { a: [60, 740] }]);
  expect(createImpactTracker().push(wall)).toEqual([
    expect.objectContaining({ t: 1, b: 'wall', x: 0, nx: -1 }),
  ]);
});

test('reports the pocket and the speed of a falling disc', () => {
  const list = frames(
    [0, { w: [740, 740] }],
    [1, { w: [700, 700] }],
    [1.625, { w: [690, 690], late: [90, 90] }],
  );
  const event = (type: string, bodyAId: string) => ({ type, bodyAId, frameIndex: 1.625 });
  const drops = pocketDropsFromEvents(
    list,
    ['w', 'late', 'nobody'].map((id) => event('pocket', id)).concat(event('bump', 'w')),
  );
  expect(drops.map(({ id, px, py, kind }) => ({ id, px, py, kind }))).toEqual([
    { id: 'w', px: 0.04, py: 0.04, kind: 'coin' },
    { id: 'late', px: 0.04, py: 0.04, kind: 'coin' },
  ]);
  expect(drops[1]!.speed).toBe(1);
});

test('finds the last item at or before a time', () => {
  const items = [1, 2, 2, 3].map((t) => ({ t }));
  expect([0.5, 2, 9].map((time) => lastAtOrBefore(items, time))).toEqual([-1, 2, 3]);
});

test('draws a disc that moves, falls, is hit or returns to the board', () => {
  const rest: DiscMoment = {
    id: 'w',
    isStriker: false,
    t: 1.5,
    isPlaying: true,
    fallback: { x: 0.3, y: 0.3, isPocketed: false },
    keyframes: frames([1, { w: [100, 800] }], [2, { w: [200, 800] }]),
    impacts: [],
    drops: [],
    isReturned: false,
    returnProgress: 1,
  };
  expect(discFrame(rest)).toMatchObject({ x: 0.075, y: 0.4, opacity: 1, sink: 1, squash: 0 });
  const drop = { t: 1, id: 'w', kind: 'coin' as const, pocket: 2, px: 0.04, py: 0.7, speed: 1 };
  expect(discFrame({ ...rest, t: 9, drops: [drop] })).toMatchObject({
    x: 0.04,
    y: 0.7,
    opacity: 0,
    sink: 0.5,
  });
  expect(discFrame({ ...rest, t: 0.5, drops: [drop] }).dark).toBe(0);
  const impact = { t: 1.5, x: 0, y: 0, speed: 2, a: 'q', b: 'w', nx: 0, ny: 1 };
  expect(discFrame({ ...rest, impacts: [impact] })).toMatchObject({ squash: 0.09, th: -Math.PI / 2 });
  expect(discFrame({ ...rest, t: 4.6, impacts: [impact] }).squash).toBe(0);
  expect(discFrame({ ...rest, appliedPiece: { x: 0, y: 0, p: true } }).opacity).toBe(0);
  const back = discFrame({ ...rest, isPlaying: false, isReturned: true, returnProgress: 0.5 });
  expect(back).toMatchObject({ x: 0.3, opacity: 0.5, pop: 0.7, ringOpacity: 0.45 });
});
