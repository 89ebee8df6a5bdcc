import { createUserThrottle } from './throttle';

test('applies the latest change even if the clock of the phone is set back by an hour', () => {
  jest.useFakeTimers();
  const speaking: Record<string, boolean> = {};
  const throttle = createUserThrottle(125, (userId, value) => {
    speaking[userId] = value;
  });
  throttle.set('ravi', true);
  jest.setSystemTime(Date.now() - 3_600_000);
  throttle.set('ravi', false);
  jest.advanceTimersByTime(125);
  jest.useRealTimers();
  expect(speaking).toEqual({ ravi: false });
});
