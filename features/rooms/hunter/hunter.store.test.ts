import { useHunterStore } from './hunter.store';

const store = () => useHunterStore.getState();
const timeLeft = () => store().anchoredEndsAt! - (Date.now() + store().serverOffset);

beforeEach(() => {
  jest.useFakeTimers({ now: 1_000_000 });
  store().clear();
});
afterEach(() => jest.useRealTimers());

it('counts down on the server’s clock, however often the same record comes', () => {
  const record = { running: true, remainingMs: 60_000, serverTime: 1_005_000 };
  store().setHunterState(record);
  jest.setSystemTime(1_002_000);
  store().setHunterState({ ...record });
  jest.setSystemTime(1_010_000);
  expect(timeLeft()).toBe(50_000);
});

it('trusts an end over what remains, and has none while the clock stands', () => {
  store().setHunterState({ running: true, endsAt: 1_300_000, remainingMs: 5 });
  expect(store().anchoredEndsAt).toBe(1_300_000);
  store().setHunterState({ running: false, remainingMs: 60_000 });
  expect(store().anchoredEndsAt).toBeNull();
});
