/*
 * Checks offerOf with small price tables: first purchases, upgrades, expired ranks, and the
 * reasons for offering nothing. Each case names a track, a selected tier and a status, then the
 * fields of the offer that matter to it.
 */
import type { VipStatus } from '@/shared/wire/vip';
import { offerOf } from './offer';

/**
 * The prices are 100, 400, 900, 1600, 2500 and 3600. An active rank 3 therefore pays 1600 - 900 =
 * 700 for rank 4, and 3600 - 900 = 2700 for rank 6.
 */
const ranks = [1, 2, 3, 4, 5, 6].map((rank) => ({ rank, coinPrice: rank * rank * 100 }));
/**
 * SVIP 4 and 5 both cost 1600, so that an upgrade between them comes to 0.
 */
const tiers = { vip: ranks, svip: [...ranks.slice(0, 4), { rank: 5, coinPrice: 1_600 }] };
const vip = (vipTier: number, isVipActive = true): VipStatus => ({ vipTier, isVipActive });
const svip = (svipTier: number, more: VipStatus = {}): VipStatus => ({
  svipTier,
  isSvipActive: true,
  ...more,
});

// toMatchObject compares only the fields that are listed, so a case without a `reason` doesn't
// check it.
test.each<[string, string, number, VipStatus | undefined, object]>([
  ['a first rank', 'aristocracy', 2, {}, { targetTier: 2, price: 400, reason: null, badgeTier: 2 }],
  ['nothing while the own rank is unknown', 'aristocracy', 2, undefined, { reason: 'priceUnavailable' }],
  [
    "the next rank if the user's own one is selected",
    'aristocracy',
    3,
    vip(3),
    { targetTier: 4, price: 700, badgeTier: 4 },
  ],
  ['a higher rank that is selected', 'aristocracy', 6, vip(3), { targetTier: 6, price: 2_700 }],
  ['an expired rank again', 'aristocracy', 2, vip(3, false), { targetTier: 2, price: 400 }],
  [
    'nothing above the highest rank',
    'aristocracy',
    6,
    vip(6),
    { reason: 'highestTierReached', badgeTier: 0 },
  ],
  ['nothing without a price', 'svip', 9, svip(1), { reason: 'priceUnavailable', badgeTier: 0 }],
  ['nothing for a price of 0', 'svip', 4, svip(4), { price: 0, reason: 'priceUnavailable' }],
  [
    'no SVIP while it can only be earned',
    'svip',
    4,
    svip(4, { swapActive: true }),
    { reason: 'svipEarnedByRecharge', badgeTier: 5 },
  ],
])('offers %s', (_, track, selected, status, offer) =>
  expect(offerOf(track, selected, status, tiers)).toMatchObject(offer),
);

test('falls back to the prices in the status, and deducts nothing for an owned rank without a price', () => {
  // The table has no price for the owned rank 2, so 0 is deducted and rank 3 costs the full 900.
  const status = { ...vip(2), vipPricesScTable: { 3: 900 } };
  expect(offerOf('aristocracy', 1, status, undefined)).toMatchObject({ targetTier: 3, price: 900 });
  // These prices don't apply to SVIP.
  expect(offerOf('svip', 3, status, undefined)).toMatchObject({ reason: 'priceUnavailable' });
});
