/*
 * Tests the wheel's angles and timing and the helpers for stakes and balances. The angles are
 * checked over many random spins, and the timing runs on fake timers, so no test waits for a real
 * spin.
 */
import { outcomeNamed } from '@/shared/round-rules';
import type { SpinState } from '../frame/running-light';
import { stakesOf, walletText } from './targets';
import { angleFor, TurningWheel } from './turning-wheel';

test.each([
  ['77', [0]],
  ['watermelon', [80, 160, 240, 320]],
  ['plum', [40, 120, 200, 280]],
])('the wheel always turns forwards and stops on a sector of %s', (symbol, sectorAngles) => {
  // Each spin starts where the last one stopped, so the start angles vary as in a long game.
  for (let from = 0, spin = 0; spin < 200; spin++) {
    const turns = 5;
    const to = angleFor(symbol, from, turns);
    // The centre of the last sector is at 320°, and the wheel stops up to 6° off a centre.
    expect(to - from).toBeGreaterThanOrEqual(360 * turns - 6);
    expect(to - from).toBeLessThan(360 * (turns + 1) + 320 + 6);
    // Signed distance wrapped to half a turn: for a stop at 355° and a sector at 0°, 535 % 360 -
    // 180 = -5, so it is 5° away.
    const distances = sectorAngles.map((angle) => Math.abs(((to - angle + 180) % 360) - 180));
    expect(Math.min(...distances)).toBeLessThanOrEqual(6);
    from = to;
  }
});

test('the wheel starts when the winner is known, and stops on it before the phase ends', () => {
  jest.useFakeTimers();
  const state: SpinState = { roundId: 'r1', endsAt: Date.now() + 10_000, now: 0 };
  // Copies the state at each read with the current time, so a winner set later is seen at the next
  // check.
  const wheel = new TurningWheel(() => ({ ...state, now: Date.now() }));
  const stoppedRounds: string[] = [];
  wheel.onRest = (roundId) => stoppedRounds.push(roundId);
  wheel.start();
  jest.advanceTimersByTime(500);
  expect(wheel.getView().isTurning).toBe(false);

  state.winner = outcomeNamed('spin77', 'plum');
  jest.advanceTimersByTime(100);
  const { angle, isTurning, winner } = wheel.getView();
  expect([isTurning, winner]).toEqual([true, null]);
  // The winner is noticed at 600 ms, so the spin lasts 10,000 - 600 - 300 = 9,100 ms. This step
  // reaches 9,750 ms, after the stop but before the phase ends.
  jest.advanceTimersByTime(9_150);
  expect(stoppedRounds).toEqual(['r1']);
  // The wheel already stands on plum, so the angle must not change.
  wheel.showWinner(state.winner);
  expect(wheel.getView()).toMatchObject({ angle, isTurning: false, winner: { symbol: 'plum' } });
  jest.useRealTimers();
});

// '0' and watermelon are the same target; cherry is none and is left out.
test('sums the stakes on all names of a target', () => {
  expect(stakesOf({ '0': 1_000, watermelon: 500, '2': 200, cherry: 9 })).toEqual({
    watermelon: 1_500,
    77: 200,
    plum: 0,
  });
});

test('rounds a balance', () => {
  expect([9_999, 12_500, 1_250_000].map(walletText)).toEqual(['9,999', '13K', '1.3M']);
});
