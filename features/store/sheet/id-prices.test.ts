/*
 * Pins down the price and rank rules with plain objects, without rendering or a backend.
 */
import { basePriceOf, discounted, rankLabel } from './id-prices';

test("reads both formats of the server's prices", () => {
  const newer = { days30: { gold: 30, superCoins: 15 } };
  const older = { gold30d: 30, sc30d: 15 };
  for (const pricing of [newer, older])
    expect(basePriceOf(pricing, 30)).toEqual({ gold: 30, superCoins: 15 });
  // A price missing in both formats becomes zero, not undefined.
  expect(basePriceOf({}, 7)).toEqual({ gold: 0, superCoins: 0 });
});

test('discounts prices by a percentage, in whole coins', () => {
  // 999 × 85 / 100 is 849.15, which rounds to 849; 1,000 gives exactly 850.
  expect(discounted({ gold: 999, superCoins: 1_000 }, 15)).toEqual({ gold: 849, superCoins: 850 });
});

test('names the active rank, SVIP before VIP', () => {
  expect([
    rankLabel({ vipTier: 3, isVipActive: true, svipTier: 2, isSvipActive: true }),
    rankLabel({ vipTier: 3, isVipActive: true, svipTier: 2 }),
    rankLabel({ vipTier: 3 }),
  ]).toEqual(['SVIP 2', 'VIP 3', null]);
});
