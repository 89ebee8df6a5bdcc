import { outcomeNamed } from '@/shared/round-rules';
import type { SpinState } from '../frame/running-light';
import { stakesOf, stakeText, walletText } from './targets';
import { angleFor, TurningWheel } from './turning-wheel';

test.each([
  ['77', [0]],
  ['watermelon', [80, 160, 240, 320]],
  ['plum', [40, 120, 200, 280]],
])('the wheel always turns forwards and stops on a field of %s', (symbol, fields) => {
  for (let from = 0, spin = 0; spin < 200; spin++) {
    const to = angleFor(symbol, from, 5);
    expect(to - from).toBeGreaterThanOrEqual(1_794);
    expect(to - from).toBeLessThan(2_486);
    const away = fields.map((field) => Math.abs(((to - field + 180) % 360) - 180));
    expect(Math.min(...away)).toBeLessThanOrEqual(6);
    from = to;
  }
});

test('the wheel waits for the winner, turns once and stops before the phase ends', () => {
  jest.useFakeTimers();
  const state: SpinState = { roundId: 'r1', endsAt: Date.now() + 10_000, now: 0 };
  const wheel = new TurningWheel(() => ({ ...state, now: Date.now() }));
  const rests: string[] = [];
  wheel.onRest = (roundId) => rests.push(roundId);
  wheel.start();
  jest.advanceTimersByTime(500);
  expect(wheel.getView().isTurning).toBe(false);

  state.winner = outcomeNamed('spin77', 'plum');
  jest.advanceTimersByTime(100);
  const { angle, isTurning, winner } = wheel.getView();
  expect([isTurning, winner]).toEqual([true, null]);
  jest.advanceTimersByTime(9_150);
  expect(rests).toEqual(['r1']);
  wheel.showWinner(state.winner);
  expect(wheel.getView()).toMatchObject({ angle, isTurning: false, winner: { symbol: 'plum' } });
  jest.useRealTimers();
});

test('sums stakes for all names of a target, and shortens amounts correctly', () => {
  expect(stakesOf({ '0': 1_000, watermelon: 500, '2': 200, cherry: 9 })).toEqual({
    watermelon: 1_500,
    77: 200,
    plum: 0,
  });
  expect([9_999, 12_500, 1_250_000].map(walletText)).toEqual(['9,999', '13K', '1.3M']);
  expect([999, 1_500, 2_500_000].map(stakeText)).toEqual(['999', '1.5K', '2.5M']);
});
