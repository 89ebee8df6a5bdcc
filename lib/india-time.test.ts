/*
 * Checks both functions on either side of India's midnight: one second before it 1000 ms remain,
 * at it a whole day.
 */
import { indiaDate, msToIndiaMidnight } from './india-time';

test('the day changes at half past six in the evening of Greenwich', () => {
  const before = Date.parse('2026-01-31T18:29:59.000Z');
  expect([indiaDate(before), msToIndiaMidnight(before)]).toEqual(['2026-01-31', 1000]);
  const midnight = before + 1000;
  expect([indiaDate(midnight), msToIndiaMidnight(midnight)]).toEqual(['2026-02-01', 24 * 3_600_000]);
});
