import { untilChange } from './until-change';

const NOW = Date.now();
beforeEach(() => jest.useFakeTimers({ now: NOW }));
afterEach(() => jest.useRealTimers());

test.each([
  ['the change is seconds away', 3_000, -60_000, 4_000],
  ['the change is days away', 300_000_000, -60_000, 3_600_000],
  ['the change has just happened', -400, -60_000, 600],
  ['the load after the change has failed', -4_000, -60_000, 5_000],
  ['the data is newer than the change', -4_000, -2_000, false],
  ['there is no change', Number.NaN, -60_000, false],
])('returns the time until the next load: %s', (_, moment, loaded, wait) => {
  expect(untilChange([undefined, NOW + moment], NOW + loaded, 0)).toBe(wait);
});
