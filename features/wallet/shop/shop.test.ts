import { DEFAULT_TOPUP_PACKS } from '@/shared/top-up-packs';
import type { BootstrapRecord } from '@/shared/wire/account';
import { creditBootstrap, creditWallet } from './credit';
import { formatPackAmount, packToBeginWith, svipProgress, tiersOnSale, tierToOffer } from './shop-rules';

test('preselects the first pack that covers the shortfall', () => {
  const begin = (shortfall?: number) => packToBeginWith(DEFAULT_TOPUP_PACKS, shortfall)?.id;
  const beginSuper = (shortfall: number) => packToBeginWith(DEFAULT_TOPUP_PACKS, shortfall, 'superCoins')?.id;
  expect([undefined, 0, 300_000, 2_000_000, 1e12].map(begin)).toEqual([
    'topup_59',
    'topup_59',
    'topup_30',
    'topup_119',
    'topup_59',
  ]);
  expect([989_000, 2_000_000, 3_988_000].map(beginSuper)).toEqual(['topup_119', 'topup_239', 'topup_579']);
  expect(packToBeginWith(DEFAULT_TOPUP_PACKS.slice(0, 2))?.id).toBe('topup_12');
});

test('offers the next first-recharge tier that is not claimed', () => {
  const claimed = [[], ['B'], ['A', 'B'], ['A', 'C'], ['A', 'B', 'C']];
  const offered = (packs = DEFAULT_TOPUP_PACKS) =>
    claimed.map((tiers) => tierToOffer(tiersOnSale(packs), tiers));
  expect(offered()).toEqual(['B', 'A', 'C', 'B', null]);
  // The pack of tier B is no longer sold.
  expect(offered(DEFAULT_TOPUP_PACKS.slice(0, 5))).toEqual(['A', 'A', null, null, null]);
});

test('calculates the points missing for the next SVIP tier', () => {
  expect(svipProgress(0, 0)).toEqual({ next: 1, missing: 1_000 });
  expect(svipProgress(3, 10_000)).toEqual({ next: 4, missing: 5_000 });
  expect(svipProgress(1, 99_999)).toEqual({ next: 2, missing: 0 });
  expect(svipProgress(10, 0)).toBeNull();
});

test.each([
  [999, '999'],
  [1_500, '1.5K'],
  [1_020_000, '1M'],
  [4_320_000, '4.3M'],
])('%i coins are shown as %s', (amount, text) => {
  expect(formatPackAmount(amount)).toBe(text);
});

test('adds a credit to the known balance and SVIP points, and marks its offer as claimed once', () => {
  const credit = { goldCredited: 100, superCoinsCredited: 5, expEarned: 10 };
  expect(creditWallet({ goldCoins: 1, coins: 1, diamonds: 3 }, credit)).toEqual({
    goldCoins: 101,
    coins: 101,
    superCoins: 5,
    diamonds: 3,
    hasRecharged: true,
  });
  const record = { user: { userId: 'asha', monthlyRechargeExp: 1 } } as BootstrapRecord;
  const once = creditBootstrap(record, credit, 'B');
  expect(creditBootstrap(once, credit, 'B')).toMatchObject({
    user: { wallet: { goldCoins: 200, superCoins: 10 }, monthlyRechargeExp: 21 },
    firstRecharge: { claimed: ['B'] },
  });
  expect(creditBootstrap(record, { ...credit, expEarned: 2_999 }).user).toMatchObject({ svipTier: 2 });
  expect(creditBootstrap({ authenticated: false }, credit, 'B')).toEqual({ authenticated: false });
});
