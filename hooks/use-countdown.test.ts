/*
 * Drives the countdown with a clock and timers that move separately, as when a phone suspends its
 * timers.
 */
import { act, renderHook } from '@testing-library/react-native';
import { useCountdown } from './use-countdown';

test('makes up for the seconds in which the phone has stopped its timers', async () => {
  jest.useFakeTimers({ doNotFake: ['performance'] });
  let now = 0;
  const clock = jest.spyOn(performance, 'now').mockImplementation(() => now);
  const pass = (ms: number) =>
    act(async () => {
      now += ms;
      // The interval fires once per call, however far the clock has jumped.
      await jest.advanceTimersByTimeAsync(1000);
    });
  const { result } = await renderHook(() => useCountdown());
  await act(async () => result.current.start(60));
  await pass(1010);
  expect(result.current.seconds).toBe(59);
  // The user reads their mail.
  await pass(40_000);
  // The clock is at 41,010 ms, so 41 ticks are due and one is done: 40 follow at once.
  expect(result.current.seconds).toBe(19);
  await pass(30_000);
  expect(result.current.seconds).toBe(0);
  clock.mockRestore();
  jest.useRealTimers();
});
