/*
 * Checks both ways of showing the time left against a fixed `NOW`, so the results don't depend on
 * when the tests run.
 */
import { clockLeft, daysLeft } from './time-left';

const NOW = Date.parse('2026-05-01T00:00:00Z');
/**
 * Negative parts give a moment in the past. `after(0, 2, 5, 9)` lies 7,509 seconds ahead, which is
 * 125 minutes and 9 seconds.
 */
const after = (...[days, hours, minutes, seconds]: [number, number, number, number]) =>
  new Date(NOW + (((days * 24 + hours) * 60 + minutes) * 60 + seconds) * 1_000).toISOString();

test.each([
  [after(0, 2, 5, 9), '125:09'],
  [after(0, 0, 0, 7), '00:07'],
  [after(0, -1, 0, 0), '00:00'],
  [undefined, '00:00'],
])('the clock until %s shows %s', (moment, text) => expect(clockLeft(moment, NOW)).toBe(text));

test.each([
  [after(3, 4, 59, 0), 3, 4],
  [after(-1, 0, 0, 0), 0, 0],
])('%s is %i days and %i hours away', (moment, days, hours) =>
  expect(daysLeft(moment, NOW)).toEqual({ days, hours }),
);
