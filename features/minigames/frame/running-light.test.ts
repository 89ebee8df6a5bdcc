import { outcomeNamed } from '@/shared/round-rules';
import { RunningLight, type SpinState } from './running-light';

const FRAME_MS = 16;
const END = 110_000;

/** Runs a spin of ten seconds. `during` can change the round's state in each frame. */
function spin(during: (state: SpinState) => void, seconds = 10) {
  jest.useFakeTimers({ now: END - 10_000 });
  globalThis.requestAnimationFrame = (draw) =>
    setTimeout(() => draw(Date.now()), FRAME_MS) as unknown as number;
  globalThis.cancelAnimationFrame = clearTimeout;
  const state: SpinState = { roundId: 'r1', endsAt: END, now: 0 };
  const light = new RunningLight('greedy', { slots: 8, slotsPerSecond: 13, creepPerSecond: 7.7 }, () => {
    state.now = Date.now();
    during(state);
    return state;
  });
  const steps: number[] = [];
  const rests: number[] = [];
  let asked = 0;
  light.onStep = () => steps.push(light.getLights().slot);
  light.onRest = () => rests.push(Date.now() - END);
  light.onLate = () => asked++;
  light.start();
  jest.advanceTimersByTime(seconds * 1_000 + 2 * FRAME_MS);
  light.stop();
  jest.useRealTimers();
  const jumps = steps.filter((slot, place) => place > 0 && slot !== (steps[place - 1]! + 1) % 8);
  return { lights: light.getLights(), steps, jumps, rests, asked };
}

const named = (winner: string, from: number) => (state: SpinState) => {
  if (state.now >= from) state.winner = outcomeNamed('greedy', winner);
};

test.each([
  ['known from the start', 'ham', 0, 6],
  ['named in the middle', 'corn', END - 4_000, 2],
  ['a combo', 'pizza', 0, 4],
])('%s: the light stops on the winner in time, without skipping a tile', (_, winner, from, slot) => {
  const { lights, jumps, rests, steps } = spin(named(winner, from));
  expect(lights).toMatchObject({ slot, winner: { symbol: winner } });
  expect(jumps).toEqual([]);
  expect(steps.length).toBeGreaterThan(60);
  expect(rests).toHaveLength(1);
  expect(Math.abs(rests[0]!)).toBeLessThanOrEqual(2 * FRAME_MS);
});

test('the light adapts without a jump when the phase is extended', () => {
  const longer = (state: SpinState) => {
    named('steak', 0)(state);
    if (state.now > END - 3_000) state.endsAt = END + 2_000;
  };
  const { lights, jumps, rests } = spin(longer, 12);
  expect([lights.slot, jumps, rests.length]).toEqual([7, [], 1]);
  expect(rests[0]).toBeGreaterThanOrEqual(1_900);
});

test('without a winner, the light keeps creeping and asks for it, then lands as soon as it is known', () => {
  const { lights, rests, asked } = spin(named('tomato', END + 4_000), 15);
  expect(asked).toBe(3);
  expect([lights.slot, rests.length]).toEqual([0, 1]);
});
