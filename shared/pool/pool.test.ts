/*
 * Covers pool from aiming to the rolling of the balls: table geometry, placement, simulated shots,
 * impacts and orientation. Table functions and shots take positions in metres, whereas keyframes
 * hold them in units, 2,000 to the metre. A shot's keyframes are read after `finishShot` or
 * `advance` has run it. Ends of simulated shots are mostly compared with each other, so the tests
 * don't depend on exact resting places.
 */
import type { Keyframe } from '../shots/record';
import { finishShot } from '../shots/simulation';
import { createPoolImpactTracker, poolPocketDrops } from './impacts';
import { axisQuat, createOrientTracker, IDENTITY, orientAt, rotateVec } from './orientation';
import { startPoolShotLocally } from './simulation';
import {
  BALL_R,
  feltToWorld,
  isInPocket,
  isValidPlacement,
  normalizeAngle,
  PLACE_MARGIN,
  predictAim,
  TABLE_W,
  worldToFelt,
} from './table';

const POCKETED = true;
const ball = (id: string, x: number, y: number, isPocketed = false) => ({ id, x, y, isPocketed });

test('predicts the aim up to the first contact', () => {
  const cue = { x: 0.5, y: 0.6 };
  // Ball 3 is just 0.03 away and overlaps the cue ball, so it is passed over. Balls 1 and 2 lie in
  // the same place, where the first in the list wins. The hit is head-on, which leaves the cue
  // ball no direction.
  const balls = [ball('cue', 0.5, 0.6), ball('3', 0.53, 0.6), ball('1', 1, 0.6), ball('2', 1, 0.6)];
  expect(predictAim(cue, 0, balls)).toMatchObject({ targetId: '1', objectDir: { x: 1, y: 0 }, cueDir: null });
  // Without balls the aim ends at the rail, one radius before the edge, and the direction is
  // mirrored there.
  const wall = predictAim(cue, 0, []);
  expect(wall).toMatchObject({ targetId: null, objectDir: null, cueDir: { x: -1, y: 0 } });
  expect(wall.ghost.x).toBeCloseTo(TABLE_W - BALL_R, 9);
  // No way is left from the edge itself, so the ghost stays where it started instead of moving
  // back.
  expect(predictAim({ x: TABLE_W, y: 0.6 }, 0, []).ghost).toEqual({ x: TABLE_W, y: 0.6 });
});

test('keeps angles between 0 and a full circle', () => {
  // A full circle becomes 0, so the upper end is not part of the range.
  expect([normalizeAngle(-Math.PI / 2), normalizeAngle(2 * Math.PI)]).toEqual([(3 * Math.PI) / 2, 0]);
});

test('converts positions to the screen and back', () => {
  const there = worldToFelt(0.7, 0.3, 130);
  expect(feltToWorld(there.x, there.y, 130)).toEqual({
    x: expect.closeTo(0.7, 12),
    y: expect.closeTo(0.3, 12),
  });
});

test('the cue ball may be placed where there is room', () => {
  // Ball 1 blocks a place 0.05 away but not one 0.06 away. The cue ball's own place and that of
  // the pocketed ball 2 are free.
  const balls = [ball('cue', 1, 0.6), ball('1', 1.5, 0.6), ball('2', 2, 0.6, POCKETED)];
  const places: [number, number, boolean][] = [
    [PLACE_MARGIN, 0.6, true],
    [PLACE_MARGIN - 0.001, 0.6, false],
    [1, 0.6, true],
    [1.56, 0.6, true],
    [1.55, 0.6, false],
    [2, 0.6, true],
    [PLACE_MARGIN, PLACE_MARGIN, true],
  ];
  for (const [x, y, isValid] of places) expect(isValidPlacement({ x, y }, balls)).toBe(isValid);
  // The last place is in a pocket, which needs a check of its own.
  expect(isInPocket({ x: PLACE_MARGIN, y: PLACE_MARGIN })).toBe(true);
});

test('spin moves the cue ball on or back after a contact, and does nothing without one', () => {
  const lone = [ball('cue', 0.5, 0.6)];
  const two = [...lone, ball('1', 1, 0.6)];
  // Runs a shot to its end and returns where the given ball comes to rest, in keyframe units.
  const end = (balls: typeof two, spin: object, id = 'cue') =>
    finishShot(startPoolShotLocally(balls, { angle: 0, power: 0.2, ...spin })).keyframes.at(-1)!.positions[
      id
    ]!;
  const plain = end(two, {});
  // The margin of 100 units is 5 centimetres, so a tiny numeric difference would not pass as an
  // effect of spin.
  expect(end(two, { spinY: 1 })[0]).toBeGreaterThan(plain[0] + 100);
  expect(end(two, { spinY: -1 })[0]).toBeLessThan(plain[0] - 100);
  expect(end(two, { spinX: 1 })[1]).toBeGreaterThan(plain[1] + 50);
  // Exact equality: spin must leave the path of the ball that was hit unchanged.
  expect(end(two, { spinY: -1 }, '1')).toEqual(end(two, {}, '1'));
  expect(end(lone, { spinY: 1 })).toEqual(end(lone, {}));
});

test('a soft straight shot pockets its ball but not the cue ball', () => {
  // Both coordinates differ by 0.3, so the balls lie exactly on the diagonal along which 5π/4
  // points, towards smaller x and y.
  const shot = startPoolShotLocally([ball('cue', 0.6, 0.635), ball('1', 0.3, 0.335)], {
    angle: (5 * Math.PI) / 4,
    power: 0.1,
  });
  expect(finishShot(shot).events.map(({ bodyAId }) => bodyAId)).toEqual(['1']);
  // Reads the same shot object that `finishShot` has just advanced, so this has to come after it.
  expect(poolPocketDrops(shot.keyframes, shot.events)).toEqual([
    expect.objectContaining({ id: '1', kind: 'ball', pocket: 0 }),
  ]);
});

test('the cue ball returns where the player has placed it', () => {
  const place = { cueBallPos: { x: 1, y: 0.6 } };
  // The cue ball may be absent from the list or marked as pocketed. Both must put it at the given
  // place.
  for (const balls of [[], [ball('cue', 0, 0, POCKETED)]]) {
    const shot = startPoolShotLocally(balls, { angle: 0, power: 0.02, ...place });
    shot.advance(1);
    // 1 metre is 2,000 units. The shot goes towards larger x, so the ball can't be below that.
    expect(shot.keyframes[0]!.positions.cue![0]).toBeGreaterThanOrEqual(2000);
  }
});

test('a shot without a cue ball ends at once', () => {
  const still = finishShot(startPoolShotLocally([ball('1', 1, 0.6)], { angle: 0, power: 0.5 }));
  expect(still.keyframes.map(({ frameIndex }) => frameIndex)).toEqual([0, 1]);
});

test('reports the break, although the balls touched before', () => {
  const at = (two: number): Keyframe['positions'] => ({ '1': [1000, 1200], '2': [two, 1200] });
  // Ball 2 moves 36 units in one frame, 0.54 metres per second. That is fast enough for a start,
  // but at 150 units it is too far from ball 1 to be paired with it.
  const separated = [1114, 1114, 1150].map((two, frameIndex) => ({ frameIndex, positions: at(two) }));
  expect(createPoolImpactTracker().push(separated)).toEqual([]);
  // 12 units in a frame are 0.18 metres per second, below `STARTING_SPEED`.
  const slow = [1114, 1114, 1126].map((two, frameIndex) => ({ frameIndex, positions: at(two) }));
  expect(createPoolImpactTracker().push(slow)).toEqual([]);
  // 28 units in a frame are 0.42 metres per second, and the ball is still close enough to its
  // neighbour.
  const fast = [1100, 1100, 1128].map((two, frameIndex) => ({ frameIndex, positions: at(two) }));
  expect(createPoolImpactTracker().push(fast)).toEqual([
    expect.objectContaining({ t: 2, a: '2', b: '1', speed: expect.closeTo(0.42, 9) }),
  ]);
});

test('balls rotate by the distance that they travel, and keep their orientation between shots', () => {
  // Half a turn along y.
  const way = Math.round(Math.PI * BALL_R * 2000);
  const list: Keyframe[] = [
    { frameIndex: 0, positions: { '1': [1000, 1000], '2': [500, 500] } },
    { frameIndex: 2, positions: { '1': [1000, 1000 + way], '2': [500, 500] } },
  ];
  // Ball 1 has no base orientation and therefore starts from `IDENTITY`.
  const tracker = createOrientTracker({ '2': axisQuat(1, 0, 1) });
  tracker.push(list.slice(0, 1));
  // The second call gets the whole list but returns just the new entry. It also has to fill in the
  // roll of the entry made by the first call, or the ball would not turn between the keyframes.
  expect(tracker.push(list)).toHaveLength(1);
  // Follows the point of ball 1 that faces along z before the shot.
  const front = (t: number) => rotateVec(orientAt(list, tracker.entries, t, '1', IDENTITY), 0, 0, 1);
  expect(front(0)).toEqual([0, 0, 1]);
  // Time 1 is halfway between frames 0 and 2, so half of the half turn is done and the point lies
  // on the side.
  expect(front(1)[2]).toBeCloseTo(0, 1);
  // Time 5 is after the last keyframe, where the final orientation holds. The distance was rounded
  // to whole units, hence the low precision.
  expect(front(5)[2]).toBeCloseTo(-1, 2);
  expect(tracker.final()['2']).toEqual(axisQuat(1, 0, 1));
  // Without entries the orientation before the shot is returned, even though keyframes exist.
  expect(orientAt(list, [], 1, '1', IDENTITY)).toBe(IDENTITY);
});
