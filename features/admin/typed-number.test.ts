/*
 * Runs one table of typed texts through both readers, so that every row fixes the whole and the
 * fractional result for the same input.
 */
import { readDecimal, readWhole } from './typed-number';

test.each([
  ['1,000,000', 1_000_000, 1_000_000],
  ['2,00,000', 200_000, 200_000],
  [' -500,000', -500_000, -500_000],
  ['+7 ', 7, 7],
  ['2.5', 2, 2.5],
  ['120abc', null, null],
  ['1.5 lakh', null, null],
  ['1, 2', null, null],
  ['₹500', null, null],
  ['', null, null],
])('reads "%s" as %p, or with a fraction as %p', (text, whole, decimal) => {
  expect(readWhole(text)).toBe(whole);
  expect(readDecimal(text)).toBe(decimal);
});
