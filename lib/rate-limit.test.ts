import { createRateLimit } from './rate-limit';

test('allows something again after the pause, although the clock was set back meanwhile', () => {
  jest.useFakeTimers({ now: 1_000_000_000 });
  const mayInvite = createRateLimit(60_000, 2);
  expect([mayInvite('asha'), mayInvite('asha'), mayInvite('asha'), mayInvite('ravi')]).toEqual([
    true,
    true,
    false,
    true,
  ]);
  jest.setSystemTime(0);
  jest.advanceTimersByTime(60_000);
  expect(mayInvite('asha')).toBe(true);
  jest.useRealTimers();
});
