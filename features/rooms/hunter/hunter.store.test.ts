/*
 * Drives the store with a fake clock that starts at 1,000,000, so that offsets and ends are exact
 * numbers.
 */
import { useHunterStore } from './hunter.store';

const store = () => useHunterStore.getState();
const timeLeft = () => store().anchoredEndsAt! - (Date.now() + store().serverOffset);

beforeEach(() => {
  jest.useFakeTimers({ now: 1_000_000 });
  store().clear();
});
afterEach(() => jest.useRealTimers());

// The offset is 5,000 and the end 1,065,000. At 1,010,000 the server's clock shows 1,015,000,
// which leaves 50,000. Anchoring the repeated record anew at 1,002,000 would shrink the offset to
// 3,000 and leave 52,000.
it('counts down in server time, even if the same record arrives repeatedly', () => {
  const record = { running: true, remainingMs: 60_000, serverTime: 1_005_000 };
  store().setHunterState(record);
  jest.setSystemTime(1_002_000);
  store().setHunterState({ ...record });
  jest.setSystemTime(1_010_000);
  expect(timeLeft()).toBe(50_000);
});

it('uses `endsAt` rather than `remainingMs`, and has no end while the countdown is not running', () => {
  store().setHunterState({ running: true, endsAt: 1_300_000, remainingMs: 5 });
  expect(store().anchoredEndsAt).toBe(1_300_000);
  store().setHunterState({ running: false, remainingMs: 60_000 });
  expect(store().anchoredEndsAt).toBeNull();
});

it('ignores a slow response that is older than the last event', () => {
  store().setHunterState({ running: true, endsAt: 1_300_000, serverTime: 1_005_000 });
  store().setHunterState({ running: false, endsAt: null, serverTime: 1_004_000 });
  expect(store().anchoredEndsAt).toBe(1_300_000);
});
