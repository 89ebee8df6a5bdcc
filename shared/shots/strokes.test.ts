// The same stroke must end the same way on every device and in every version.
import { BOARD, PIECE_R, STRIKER_MAX_X, STRIKER_MIN_X, STRIKER_R } from '../carrom/board';
import { startCarromShotLocally } from '../carrom/simulation';
import { startPoolShotLocally } from '../pool/simulation';
import { TABLE_H, TABLE_W } from '../pool/table';
import { decodeKeyframes, encodeKeyframes, type Keyframe, UNITS_PER_METRE } from './record';
import recorded from './recorded-strokes.json';
import { finishShot, type ShotSimulation } from './simulation';

const endOf = ({ keyframes, events }: ShotSimulation) => ({
  frames: keyframes.at(-1)!.frameIndex,
  fallen: events.map(({ bodyAId, frameIndex }) => `${bodyAId} ${frameIndex}`).join(', '),
  end: Object.entries(keyframes.at(-1)!.positions)
    .map(([id, [x, y]]) => `${id} ${x} ${y}`)
    .join(', '),
});

const strokes = [
  ...recorded.carrom.map(({ stroke, ...known }) => ({
    name: `carrom ${JSON.stringify(stroke)}`,
    start: () => startCarromShotLocally(recorded.pieces, stroke),
    known,
  })),
  ...recorded.pool.map(({ stroke, ...known }) => ({
    name: `pool ${JSON.stringify(stroke)}`,
    start: () => startPoolShotLocally(recorded.balls, stroke),
    known,
  })),
];

test.each(strokes)('$name ends as recorded, in one go and in slices', ({ start, known }) => {
  const whole = finishShot(start());
  expect(endOf(whole)).toEqual(known);
  const sliced = start();
  for (let steps = 48; !sliced.advance(steps); steps = 32);
  expect(sliced.keyframes).toEqual(whole.keyframes);
  expect(decodeKeyframes(encodeKeyframes(whole.keyframes))).toEqual(whole.keyframes);
});

/** The striker is heavier than a coin. */
const massOf = (id: string) => (id === 'striker' ? (1.2 * STRIKER_R ** 2) / PIECE_R ** 2 : 1);

/** The energy of the motion between two frames. */
function energyBetween(a: Keyframe, b: Keyframe): number {
  return Object.entries(b.positions).reduce((sum, [id, [x, y]]) => {
    const [fromX, fromY] = a.positions[id]!;
    return sum + massOf(id) * ((x - fromX) ** 2 + (y - fromY) ** 2);
  }, 0);
}

function checkMotion(shot: ShotSimulation, width: number, height: number): void {
  expect(shot.keyframes.length).toBeGreaterThan(0);
  for (const { positions } of shot.keyframes) {
    for (const [x, y] of Object.values(positions)) {
      expect(x > 0 && x < width * UNITS_PER_METRE && y > 0 && y < height * UNITS_PER_METRE).toBe(true);
    }
  }
  const whole = shot.keyframes.filter(({ frameIndex }) => Number.isInteger(frameIndex));
  const energies = whole.slice(1).map((frame, i) => energyBetween(whole[i]!, frame));
  const bodies = Object.keys(whole[0]!.positions).length;
  energies.forEach((energy, i) => {
    // Frames in which discs bounce off a wall show too little energy. Rounding adds one unit per distance.
    const before = i === 0 ? Number.POSITIVE_INFINITY : Math.max(...energies.slice(Math.max(0, i - 3), i));
    expect(Math.sqrt(energy)).toBeLessThanOrEqual(Math.sqrt(before) + 2 * Math.sqrt(bodies));
  });
  expect(energies.at(-1) ?? 0).toBeLessThanOrEqual(2 * bodies);
}

test('random strokes keep all discs on the table, never gain energy, and come to rest', () => {
  let seed = 7;
  const random = () => {
    seed = (seed * 48_271) % 2_147_483_647;
    return seed / 2_147_483_647;
  };
  for (let i = 0; i < 12; i++) {
    const angle = random() * 2 * Math.PI;
    const strikerX = STRIKER_MIN_X + random() * (STRIKER_MAX_X - STRIKER_MIN_X);
    const carrom = startCarromShotLocally(recorded.pieces, { angle, power: random(), strikerX });
    checkMotion(finishShot(carrom), BOARD, BOARD);
    const pool = startPoolShotLocally(recorded.balls, { angle, power: random() });
    checkMotion(finishShot(pool), TABLE_W, TABLE_H);
  }
});
