/*
 * Plays whole spins of the light on a fake clock and checks where it stops, when, and whether it
 * skipped a slot. `spin` records the callbacks of one run, and each test passes a function that
 * changes the round's state between frames, for example to name the winner late.
 */
import { outcomeNamed } from '@/shared/round-rules';
import { RunningLight, type SpinState } from './running-light';

const FRAME_MS = 16;
const END = 110_000;

/** Runs a spin of ten seconds. `during` can change the round's state in each frame. */
function spin(during: (state: SpinState) => void, seconds = 10) {
  jest.useFakeTimers({ now: END - 10_000 });
  // Frames become fake timers, so advancing the clock draws them one by one, with Date.now in
  // step.
  globalThis.requestAnimationFrame = (draw) =>
    setTimeout(() => draw(Date.now()), FRAME_MS) as unknown as number;
  globalThis.cancelAnimationFrame = clearTimeout;
  const state: SpinState = { roundId: 'r1', endsAt: END, now: 0 };
  const light = new RunningLight('greedy', { slots: 8, slotsPerSecond: 13, creepPerSecond: 7.7 }, () => {
    // The time has to be set first, because `during` compares it with the moment of its change.
    state.now = Date.now();
    during(state);
    return state;
  });
  const steps: number[] = [];
  /** When the light stopped, in milliseconds after END. */
  const stops: number[] = [];
  let lateCalls = 0;
  light.onStep = () => steps.push(light.getLights().slot);
  light.onRest = () => stops.push(Date.now() - END);
  light.onLate = () => lateCalls++;
  light.start();
  jest.advanceTimersByTime(seconds * 1_000 + 2 * FRAME_MS);
  light.stop();
  jest.useRealTimers();
  // Each slot must follow its predecessor, with 0 after 7: the steps 6, 7, 0 are fine, but 6, 0
  // records a jump.
  const jumps = steps.filter((slot, place) => place > 0 && slot !== (steps[place - 1]! + 1) % 8);
  return { lights: light.getLights(), steps, jumps, stops, lateCalls };
}

/** The server names the winner at the time `from`. */
const revealFrom = (winner: string, from: number) => (state: SpinState) => {
  if (state.now >= from) state.winner = outcomeNamed('greedy', winner);
};

test.each([
  ['known from the start', 'ham', 0, 6],
  ['known during the spin', 'corn', END - 4_000, 2],
  ['a combo', 'pizza', 0, 4],
])('with a winner that is %s, the light stops on it in time and skips no tile', (_, winner, from, slot) => {
  const { lights, jumps, stops, steps } = spin(revealFrom(winner, from));
  expect(lights).toMatchObject({ slot, winner: { symbol: winner } });
  expect(jumps).toEqual([]);
  expect(steps.length).toBeGreaterThan(60);
  expect(stops).toHaveLength(1);
  expect(Math.abs(stops[0]!)).toBeLessThanOrEqual(2 * FRAME_MS);
});

test('the light adapts without a jump when the phase is extended', () => {
  // The extension arrives within the 3,200 ms set aside for slowing down, when the landing is
  // already under way.
  const longer = (state: SpinState) => {
    revealFrom('steak', 0)(state);
    if (state.now > END - 3_000) state.endsAt = END + 2_000;
  };
  const { lights, jumps, stops } = spin(longer, 12);
  expect([lights.slot, jumps, stops.length]).toEqual([7, [], 1]);
  expect(stops[0]).toBeGreaterThanOrEqual(1_900);
});

test('if the winner is late, the light creeps on and reports that, then stops on the winner once it is known', () => {
  // Reports come at the end of the phase and then about every 1,500 ms, so at roughly 0, 1,504 and
  // 3,008 ms. The winner is known at 4,000, before a fourth.
  const { lights, stops, lateCalls } = spin(revealFrom('tomato', END + 4_000), 15);
  expect(lateCalls).toBe(3);
  expect([lights.slot, stops.length]).toEqual([0, 1]);
});
