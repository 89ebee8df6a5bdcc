import { untilChange } from './until-change';

const NOW = Date.now();
beforeEach(() => jest.useFakeTimers({ now: NOW }));
afterEach(() => jest.useRealTimers());

test.each([
  ['it is about to come', 3_000, -60_000, 4_000],
  ['it comes in days', 300_000_000, -60_000, 3_600_000],
  ['the countdown to it has just ended', -400, -60_000, 600],
  ['the look at it has failed', -4_000, -60_000, 5_000],
  ['what is shown is newer', -4_000, -2_000, false],
  ['there is none', Number.NaN, -60_000, false],
])('gives the time until the next load: %s', (_, moment, loaded, wait) => {
  expect(untilChange([undefined, NOW + moment], NOW + loaded, 0)).toBe(wait);
});
