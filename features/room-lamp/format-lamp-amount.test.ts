import { formatLampAmount } from './format-lamp-amount';

it.each([
  [999, '999'],
  [1_000, '1K'],
  [1_050, '1.1K'],
  [1_950, '1.9K'],
  [9_999, '10K'],
  [12_345, '12K'],
  [999_999, '999K'],
  [1_250_000, '1.3M'],
  [12_500_000, '13M'],
  [999_999_999, '1000M'],
  [1_000_000_000, '1B'],
])('formats %i coins as %s', (coins, text) => expect(formatLampAmount(coins)).toBe(text));
