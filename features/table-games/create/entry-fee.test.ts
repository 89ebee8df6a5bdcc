import { firstFee, steppedFee, TABLE_BET_OPTIONS } from './entry-fee';

test.each([
  [5_000, 1, TABLE_BET_OPTIONS, 10_000],
  [1_000, -1, TABLE_BET_OPTIONS, 1_000],
  [100_000, 1, TABLE_BET_OPTIONS, 100_000],
  // With the default list, a fee that is not in it changes by fixed steps.
  [3_000, -1, TABLE_BET_OPTIONS, 2_000],
  [3_000, 1, TABLE_BET_OPTIONS, 8_000],
  [1_500, -1, TABLE_BET_OPTIONS, 1_000],
  // With another list, it doesn't change.
  [50, 1, [0, 10, 100], 50],
  [0, 1, [0, 10, 100], 10],
] as const)('finds the next fee from %d in direction %d', (fee, direction, options, expected) => {
  expect(steppedFee(fee, direction, options as number[])).toBe(expected);
});

test('the first fee is the preferred one, else 5,000 if it is in the list, else the first of the list', () => {
  expect([firstFee(TABLE_BET_OPTIONS), firstFee([0, 10]), firstFee([]), firstFee([0, 100], 100)]).toEqual([
    5_000, 0, 0, 100,
  ]);
});
