import { indiaDate, msToIndiaMidnight, timeToReset } from './india-time';

test('the day changes at 18:30 UTC', () => {
  const before = Date.parse('2026-01-31T18:29:59.000Z');
  expect([indiaDate(before), msToIndiaMidnight(before)]).toEqual(['2026-01-31', 1000]);
  const midnight = before + 1000;
  expect([indiaDate(midnight), msToIndiaMidnight(midnight)]).toEqual(['2026-02-01', 24 * 3_600_000]);
});

test.each([
  ['2026-03-14T18:30:00Z', '24h 0m'],
  ['2026-03-14T18:29:30Z', '0h 0m'],
  ['2026-03-14T12:00:00Z', '6h 30m'],
])('at %s the day in India lasts another %s', (now, left) => expect(timeToReset(Date.parse(now))).toBe(left));
