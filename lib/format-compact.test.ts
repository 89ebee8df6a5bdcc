import { formatCompact, formatLeaderboardAmount, formatShort } from './format-compact';

test.each([
  [0, '0'],
  [9_999, '9,999'],
  [10_000, '10K'],
  [15_999, '15.9K'],
  [999_999, '999.9K'],
  [1_050_000, '1M'],
  [999_999_999, '999.9M'],
  [1_999_999_999, '1.9B'],
  [12.9, '12'],
  [-50, '0'],
  ['15000', '15K'],
  ['many', '0'],
  [undefined, '0'],
])('formats %p as %s', (value, text) => {
  expect(formatCompact(value)).toBe(text);
});

test('formats prices without rounding', () => {
  expect([999, 1_500, 2_500_000].map(formatShort)).toEqual(['999', '1.5K', '2.5M']);
});

test.each([
  [undefined, '0'],
  [999, '999'],
  [1_150, '1.1K'],
  [1_250, '1.3K'],
  [999_999, '1000.0K'],
  [1_000_000, '1.0M'],
])('formats %p as %s on leaderboards', (value, text) => {
  expect(formatLeaderboardAmount(value)).toBe(text);
});
