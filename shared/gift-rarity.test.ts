/*
 * Checks both sides of each price boundary, and that text, negative and missing prices still get a
 * rarity.
 */
import { getGiftRarity } from './gift-rarity';

test.each([
  [99_999, 'common'],
  [100_000, 'rare'],
  ['250000', 'rare'],
  [999_999, 'rare'],
  [1_000_000, 'epic'],
  [4_999_999, 'epic'],
  [5_000_000, 'legendary'],
  [-1, 'common'],
  ['a rose', 'common'],
  [undefined, 'common'],
])('a gift for %p is %s', (coins, rarity) => expect(getGiftRarity(coins)).toBe(rarity));
