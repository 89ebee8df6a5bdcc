import { session } from '../session';
import { runWithJitter } from './run-with-jitter';

beforeEach(() => void jest.useFakeTimers());
afterEach(() => {
  jest.runAllTimers();
  jest.useRealTimers();
});

test('spreads the work of many clients, and runs once for several calls', () => {
  const phones = ['asha', 'ravi', 'meera'];
  const ranAt: number[] = [];
  const begin = performance.now();
  for (let call = 0; call < 3; call += 1) {
    for (const phone of phones) runWithJitter(phone, 60_000, () => ranAt.push(performance.now() - begin));
    // Timers stop in the background, but the clock goes on.
    jest.setSystemTime(Date.now() + 3_600_000);
  }
  expect(ranAt).toEqual([]);
  jest.advanceTimersByTime(60_000);
  expect(new Set(ranAt).size).toBe(phones.length);
  expect(ranAt).toHaveLength(phones.length);
  runWithJitter('asha', 60_000, () => ranAt.push(0));
  jest.advanceTimersByTime(60_000);
  expect(ranAt).toHaveLength(phones.length + 1);
});

test('does not run the work of a user who has signed out', () => {
  const done: string[] = [];
  const signedIn = jest.spyOn(session, 'userId');
  for (const userId of ['asha', 'ravi']) {
    signedIn.mockReturnValue(userId);
    runWithJitter('read', 4_000, () => done.push(userId));
  }
  jest.advanceTimersByTime(4_000);
  expect(done).toEqual(['ravi']);
});
