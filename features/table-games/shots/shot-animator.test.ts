/*
 * Plays real carrom simulations on a stage that only takes notes, with fake timers, so that whole
 * shots pass at once. `setUp` gives each run its own animator and a log of stage calls with their
 * times, and the tests compare these logs. The last test is about `ShotTable` instead and uses a
 * simulation that throws.
 */
import { createImpactTracker, type PocketDrop, pocketDropsFromEvents } from '@/shared/carrom/impacts';
import { simulateCarromShotLocally, startCarromShotLocally } from '@/shared/carrom/simulation';
import { ShotAnimator, type ShotStage } from './shot-animator';
import { ShotTable } from './shot-table';

/**
 * The queen lies where it falls at once, so a shot has a drop at time 0.
 */
const PIECES = [
  { id: 'w', x: 0.37, y: 0.3, isPocketed: false },
  { id: 'b', x: 0.37, y: 0.34, isPocketed: false },
  { id: 'queen', x: 0.69, y: 0.69, isPocketed: false },
];
/**
 * The striker starts at x 0.37 and moves along y, towards the line on which both "b" and "w" lie.
 */
const STROKE = { angle: Math.PI / 2, power: 0.5, strikerX: 0.37 };

/**
 * Call it within a test: `beforeEach` has then faked both `Date` and `setTimeout`, so advancing
 * the timers also moves the stage's clock.
 */
function setUp() {
  const log: string[] = [];
  const seen = { keyframes: 0, impacts: 0 };
  const began = Date.now();
  // Times are in hundredths of a second, rounded, which hides tiny differences between timers.
  const note = (what: string) => log.push(`${Math.round((Date.now() - began) / 10)} ${what}`);
  const stage: ShotStage<PocketDrop> = {
    trackImpacts: createImpactTracker,
    dropsOf: pocketDropsFromEvents,
    begin: () => {},
    // Sums up the parts, so a keyframe that is lost or handed over twice changes the total.
    add({ keyframes, impacts }) {
      seen.keyframes += keyframes.length;
      seen.impacts += impacts.length;
    },
    replace: () => note('replace'),
    run: () => {},
    clear: () => note('clear'),
    onStart: () => note('start'),
    onImpact: ({ a, b }) => note(`${a} meets ${b}`),
    onDrop: ({ id }) => note(`${id} falls`),
    now: Date.now,
    after(ms, run) {
      const timer = setTimeout(run, ms);
      return () => clearTimeout(timer);
    },
  };
  return { animator: new ShotAnimator(stage), log, seen, note };
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('plays the same sounds at the same times, whether a shot is complete or still being simulated', () => {
  const record = simulateCarromShotLocally(PIECES, STROKE);
  const whole = setUp();
  whole.animator.play(record, () => whole.note('end'));
  jest.runAllTimers();

  const streamed = setUp();
  const simulation = startCarromShotLocally(PIECES, STROKE);
  // Only the beginning is simulated here; the animator does the rest in slices while the timers
  // run.
  simulation.advance(48);
  const { keyframes, events } = simulation;
  streamed.animator.play({ keyframes: [...keyframes], events: [...events], simulation }, () =>
    streamed.note('end'),
  );
  jest.runAllTimers();

  expect(streamed.log).toEqual(whole.log);
  expect(streamed.seen).toEqual(whole.seen);
  expect(whole.seen.keyframes).toBe(record.keyframes.length);
  expect(whole.log).toEqual(expect.arrayContaining(['0 start', '0 queen falls']));
  // At 30 frames per second, frame 60 is at 200 hundredths.
  const end = Math.round((record.keyframes.at(-1)!.frameIndex * 100) / 30);
  expect(whole.log.at(-1)).toBe(`${end} end`);
});

test('a shot that is stopped or replaced makes no more sounds and does not finish', () => {
  const { animator, log, note } = setUp();
  const record = simulateCarromShotLocally(PIECES, STROKE);
  animator.play(record, () => note('first'));
  // Starting the second shot cancels the first, including its `onDone`.
  animator.play(record, () => note('second'));
  jest.advanceTimersByTime(100);
  animator.stop();
  jest.runAllTimers();
  // Starts and the queen's early fall may be in the log, so only the ends and the later impacts
  // are checked.
  expect(log.filter((line) => /first|second|meets/.test(line))).toEqual([]);
});

test('goes on with the motion of the server if the simulated one differs', () => {
  const same = simulateCarromShotLocally(PIECES, STROKE);
  const other = simulateCarromShotLocally(PIECES, { ...STROKE, power: 0.6 });
  // The same record must leave the animation alone; the one with power 0.6 must replace it once.
  for (const official of [same, other]) {
    const { animator, note, log } = setUp();
    const simulation = startCarromShotLocally(PIECES, STROKE);
    animator.play({ keyframes: [], events: [], simulation }, () => note('end'));
    // The official record arrives at about frame 6, in the middle of the shot.
    jest.advanceTimersByTime(200);
    animator.follow(official);
    jest.runAllTimers();
    expect(log.filter((line) => line.endsWith('replace'))).toHaveLength(official === other ? 1 : 0);
    const end = Math.round((official.keyframes.at(-1)!.frameIndex * 100) / 30);
    expect(log.at(-1)).toBe(`${end} end`);
    // The queen fell before the record arrived, and the official record contains that fall again.
    // It must not be heard twice.
    expect(log.filter((line) => line.endsWith('queen falls'))).toHaveLength(1);
  }
});

test('if the simulation fails, the shot ends at the last simulated position', () => {
  const { animator, note, log } = setUp();
  const simulation = startCarromShotLocally(PIECES, STROKE);
  simulation.advance(48);
  // The first 48 steps have worked, so the very first slice of the animator fails. It takes the
  // error for the end of the simulation.
  simulation.advance = () => {
    throw new Error('no more');
  };
  animator.play({ keyframes: simulation.keyframes, events: [], simulation }, () => note('end'));
  jest.runAllTimers();
  // The last keyframe so far lies between 10 and 19 hundredths of a second.
  expect(log.at(-1)).toMatch(/^1\d end$/);
});

test('a match also begins if its invisible shot fails', () => {
  const simulate = () => {
    throw new Error('Broken');
  };
  const onDone = jest.fn();
  new ShotTable({ simulate } as never, {} as never).rehearse({} as never, onDone);
  // No timers are run before this check, so `onDone` has to be called during `rehearse` itself.
  expect(onDone).toHaveBeenCalledTimes(1);
});
