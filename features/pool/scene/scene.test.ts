/*
 * Tests the calculations behind the scene without rendering anything. One made-up shot, in which
 * ball 3 is hit at frame 2 and drops at frame 10, serves the tests of `ballFrame` at different
 * times and speeds. `faceOf` is compared with a real rotation of the sphere, and `layoutTable` is
 * tried with several screen sizes.
 */
import { axisQuat, IDENTITY, type Quaternion, quatMul, rotateVec } from '@/shared/pool/orientation';
import { POCKETS } from '@/shared/pool/table';
import type { Keyframe } from '@/shared/shots/record';
import { faceOf, STRIPE_FRAMES } from './ball-face';
import { ballFrame, DROP_FRAMES, type ShotMoment, SLOW_DROP_FRAMES } from './ball-frame';
import { layoutTable, METER, pipeHeight } from './layout';

const pocket = POCKETS[5]!;
/**
 * Takes table coordinates and stores them 2000 times as large, as a recorded position.
 */
const keyframe = (frameIndex: number, x: number, y: number): Keyframe => ({
  frameIndex,
  positions: { '3': [x * 2000, y * 2000] },
});
const rest = { id: '3', x: 1, y: 0.6, isPocketed: false };

/** Ball 3 rolls up the table, and falls into a pocket at frame 10. */
const momentAt = (t: number, speed = 1): ShotMoment => ({
  t,
  isPlaying: true,
  keyframes: [keyframe(0, 1, 0.6), keyframe(10, pocket.x - 0.04, pocket.y)],
  impacts: [{ t: 2, x: 1, y: 0.6, speed: 3, a: 'cue', b: '3', nx: 1, ny: 0 }],
  drops: [{ t: 10, id: '3', kind: 'ball', pocket: 5, px: pocket.x, py: pocket.y, speed }],
});

// At frame 5 the hit is exactly `SQUASH_FRAMES` old: it is still found, but its squash has shrunk
// to 0.
test('a ball follows the recorded shot, is squashed by a hit, and sinks into its pocket', () => {
  const at = (t: number, speed?: number) => ballFrame(rest, null, momentAt(t, speed));
  expect(at(5)).toMatchObject({ sink: 1, squash: 0, opacity: 1 });
  // The speed of 3 is above the limit of 2, so the squash has its full size in the frame of the
  // hit.
  expect(at(2).squash).toBeCloseTo(0.08);
  // The ball reaches the pocket's centre after 60 % of the drop, and has disappeared at its end.
  expect(at(10 + 0.6 * DROP_FRAMES)).toMatchObject({ x: pocket.x, y: pocket.y, opacity: 1 });
  // Opacity falls from 65 % to 100 % of the drop, while `sink` ends at half the size.
  expect(at(10 + DROP_FRAMES)).toMatchObject({ sink: 0.5, opacity: 0, dark: 0.55 });
  // A slow ball takes longer, and rattles.
  expect(at(10 + DROP_FRAMES, 0.39).opacity).toBe(1);
  // The speeds lie on both sides of `SLOW_SPEED`, and 0.4 itself counts as fast. At this moment
  // the rattle is about 0.005.
  expect(at(10.7, 0.39).y).not.toBeCloseTo(at(10.7, 0.4).y, 4);
  expect(at(10 + SLOW_DROP_FRAMES, 0.39).opacity).toBe(0);
});

test('a pocketed ball stays hidden, unless the shot starts with it on the table or a player can place it', () => {
  const down = { ...rest, isPocketed: true };
  const still = { ...momentAt(5), isPlaying: false };
  expect(ballFrame(down, null, still).opacity).toBe(0);
  // The first keyframe has a position for ball 3, which outweighs `isPocketed`. Ball 4 is in no
  // keyframe and stays hidden.
  expect(ballFrame(down, null, momentAt(5)).opacity).toBe(1);
  expect(ballFrame({ ...down, id: '4' }, null, momentAt(5)).opacity).toBe(0);
  expect(ballFrame(down, { x: 0.3, y: 0.4 }, still)).toMatchObject({ x: 0.3, y: 0.4, opacity: 1 });
});

test('squeezing and rotating the number gives the same result as rotating the sphere', () => {
  let q: Quaternion = IDENTITY;
  expect(faceOf(q)).toMatchObject({ x: 0, y: 0, squeeze: 1, lean: 0, stripe: STRIPE_FRAMES - 1 });
  // The turns add up in `q`, so many mixed orientations are checked, with either of the two
  // numbers in front.
  for (let i = 0; i < 200; i++) {
    q = quatMul(axisQuat(Math.cos(i * 1.7), Math.sin(i * 1.7), 0.9), q);
    const { away, squeeze, lean } = faceOf(q);
    const side = rotateVec(q, 0, 0, 1)[2] < 0 ? -1 : 1;
    // The positions of the number's right edge and foot, after rotating by `lean`, squeezing, and rotating by
    // `away`.
    const drawn = (angle: number) => {
      // The same order as in the view of the disc: `lean` first, then the squeeze along the x
      // axis, then `away`.
      const [u, v] = [Math.cos(angle + lean) * squeeze, Math.sin(angle + lean)];
      return [Math.cos(away) * u - Math.sin(away) * v, Math.sin(away) * u + Math.cos(away) * v];
    };
    // Only x and y are compared, because the ball is seen straight from above and depth doesn't
    // show.
    const [right, foot] = [rotateVec(q, side, 0, 0), rotateVec(q, 0, 1, 0)];
    const expected = [right[0], right[1], foot[0], foot[1]];
    for (const [k, value] of [...drawn(0), ...drawn(Math.PI / 2)].entries())
      expect(value).toBeCloseTo(expected[k]!, 6);
  }
});

test('the table fits on every phone, with the meter below the pipe', () => {
  for (const [width, height] of [
    [360, 330],
    [360, 400],
    [393, 600],
    [800, 700],
  ] as const) {
    const { w, h, left, pipeWidth, meterTop, meterHeight, spinTop } = layoutTable(width, height);
    expect(h).toBeLessThanOrEqual(height);
    expect(w + 2 * left).toBeLessThanOrEqual(width + 0.001);
    expect(meterHeight).toBeGreaterThanOrEqual(METER.minHeight);
    // The gap is 22: 14 for the meter's label and 8 above the spin button.
    expect(meterTop + meterHeight).toBeLessThan(spinTop);
    // On lower tables, the meter and the pipe overlap.
    if (height >= 400) expect(meterTop).toBeGreaterThanOrEqual(pipeHeight(pipeWidth));
  }
});
