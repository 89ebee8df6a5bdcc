import { CHIP_COLORS, chipColorsForAmount, formatBet } from './bet-chips';

test.each([
  [0, '0', 100],
  [999, '999', 100],
  [1_499, '1K', 1_000],
  [1_500, '2K', 1_000],
  [499_999, '500K', 100_000],
  [999_999, '1000K', 500_000],
  [2_500_000, '2.5M', 1_000_000],
] as const)('a stake of %d is shown as "%s", with the colours of the %d chip', (coins, label, chip) => {
  expect(formatBet(coins)).toBe(label);
  expect(chipColorsForAmount(coins)).toBe(CHIP_COLORS[chip]);
});
