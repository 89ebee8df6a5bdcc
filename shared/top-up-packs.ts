// What coins can be bought, and what a first purchase earns. The backend may send a newer list of packs.

export type RechargeTier = 'A' | 'B' | 'C';

/**
 * A pack as the shop lists it. In the default packs, `pack` works out every amount from `netInr`,
 * so the price itself only feeds the id and the name.
 */
export interface TopUpPack {
  /** "topup_" and the price. The app store's id has "tavrio_" before it. */
  id: string;
  displayName: string;
  /** Rupees. */
  storePrice: number;
  netInr: number;
  superCoins: number;
  baseGold: number;
  /**
   * A percentage of `baseGold`, not of the price.
   */
  bonusPercent: number;
  bonusGold: number;
  /**
   * `baseGold` plus `bonusGold`. The extra gold of a first recharge is not in it; that is in
   * `FirstRechargeTier`.
   */
  totalGold: number;
  exp: number;
  tag?: string;
  isPopular?: boolean;
  isBestValue?: boolean;
  /**
   * Key into `FIRST_RECHARGE_TIERS`, set only on packs that have such an offer. The tier's
   * `packId` points back to the pack, so both sides have to change together.
   */
  firstRechargeTier?: RechargeTier;
}

/**
 * Leaves out the amounts, so that a caller can't override what `pack` calculates.
 */
type Extras = Pick<TopUpPack, 'tag' | 'isPopular' | 'isBestValue' | 'firstRechargeTier'>;

/** All amounts depend on `netInr`, which is what remains of the price after deductions. */
function pack(storePrice: number, netInr: number, bonusPercent: number, name: string, extras: Extras = {}) {
  const baseGold = netInr * 20_000;
  // Stays a whole number for whole inputs, since each percent is worth 200 gold per net rupee. The
  // pack for 59 has 50 net rupees, so 1,000,000 base gold and 2% give 20,000 more, 1,020,000 in
  // total.
  const bonusGold = (baseGold * bonusPercent) / 100;
  return {
    id: `topup_${storePrice}`,
    displayName: `₹${storePrice.toLocaleString('en-US')} ${name}`,
    storePrice,
    netInr,
    superCoins: netInr * 10_000,
    baseGold,
    bonusPercent,
    bonusGold,
    totalGold: baseGold + bonusGold,
    exp: netInr * 10,
    ...extras,
  } satisfies TopUpPack;
}

/** The cheapest first. */
export const DEFAULT_TOPUP_PACKS: readonly TopUpPack[] = [
  pack(12, 10, 0, 'Pack'),
  pack(30, 25, 0, 'Pack'),
  pack(59, 50, 2, 'Starter Pack', { tag: 'First-recharge A', firstRechargeTier: 'A' }),
  pack(119, 100, 5, 'Pack'),
  pack(239, 200, 8, 'Popular Pack', { tag: 'Popular', isPopular: true }),
  pack(579, 500, 12, 'Gold Patron Pack', { tag: 'First-recharge B', firstRechargeTier: 'B' }),
  pack(1199, 1000, 15, 'Pack'),
  pack(2399, 2000, 18, 'Best Value Pack', { tag: 'Best value', isBestValue: true }),
  pack(5799, 5000, 22, 'Sovereign Pack', { tag: 'First-recharge C', firstRechargeTier: 'C' }),
  pack(8999, 7800, 25, 'Max Pack', { tag: 'Max (~$99)' }),
];

export type RewardKind = 'id' | 'frame' | 'ride' | 'bubble' | 'theme' | 'badge' | 'voucher' | 'daily_gold';

/**
 * One thing that a first recharge earns. Cosmetics are found by `assetKey` or `parts`; Custom IDs,
 * vouchers and the daily gold have neither in the list below.
 */
export interface RewardItem {
  id: string;
  name: string;
  /**
   * Text for display, such as "15 days". Only the exact text of `FOREVER` has a meaning in this
   * code.
   */
  duration: string;
  type: RewardKind;
  /** Key of the cosmetic. */
  assetKey?: string;
  /** If the reward consists of several cosmetics, the key of each. */
  parts?: string[];
  /**
   * True or absent, never false, when built by `item`.
   */
  isPermanent?: boolean;
}

/**
 * The offer for the first purchase of a certain pack. Its price and amounts are written out by
 * hand rather than read from the pack, so a change to the pack has to be repeated here.
 */
export interface FirstRechargeTier {
  tier: RechargeTier;
  title: string;
  /**
   * Has to equal the id that `pack` builds from the store price, such as "topup_59" for 59.
   */
  packId: string;
  storePriceInr: number;
  /**
   * Includes the pack's own bonus and the first recharge bonus. Tier B has 10,000,000 base gold,
   * 1,200,000 for its 12% and 4,000,000 on top, which makes 15,200,000.
   */
  totalGold: number;
  superCoins: number;
  /**
   * Already counted in `totalGold`, so adding the two would count it twice.
   */
  firstRechargeBonusGold: number;
  items: RewardItem[];
}

/**
 * `item` compares durations with this text to set `isPermanent`, so permanent rewards must use the
 * constant and not a similar wording.
 */
const FOREVER = 'Permanent';

function item(id: string, name: string, duration: string, type: RewardKind, assetKey?: string): RewardItem {
  // Spreading undefined or false adds nothing, so a reward without a cosmetic, or with a limited
  // duration, lacks the key altogether instead of holding an empty value.
  return {
    id,
    name,
    duration,
    type,
    ...(assetKey && { assetKey }),
    ...(duration === FOREVER && { isPermanent: true }),
  };
}

/**
 * Rewards made of several cosmetics spread an `item` and add `parts`, because `item` takes just
 * one key. In tier C, 100,000,000 base gold, 22,000,000 bonus and 50,000,000 extra give the
 * 172,000,000.
 */
export const FIRST_RECHARGE_TIERS: Record<RechargeTier, FirstRechargeTier> = {
  A: {
    tier: 'A',
    title: 'Starter',
    packId: 'topup_59',
    storePriceInr: 59,
    totalGold: 1_520_000,
    superCoins: 500_000,
    firstRechargeBonusGold: 500_000,
    items: [
      item('custom_id_15d', '15-day Custom ID (6-char)', '15 days', 'id'),
      item('frame_starter', 'Starter Avatar Frame', FOREVER, 'frame', 'starter_frame'),
      item('ride_starter', 'Starter Cruiser Ride', '15 days', 'ride', 'starter_ride'),
      item('bubble_starter', 'Starter Chat Bubble', '7 days', 'bubble', 'starter_bubble'),
      item('voucher_vip1', 'Leader (VIP 1) Trial Card', '7 days', 'voucher'),
    ],
  },
  B: {
    tier: 'B',
    title: 'Gold Patron',
    packId: 'topup_579',
    storePriceInr: 579,
    totalGold: 15_200_000,
    superCoins: 5_000_000,
    firstRechargeBonusGold: 4_000_000,
    items: [
      item('custom_id_60d', '60-day Custom ID (6-char)', '60 days', 'id'),
      item('frame_gold_patron', 'Gold Patron Frame', '60 days', 'frame', 'gold_patron_frame'),
      item('ride_gold_patron', 'Gold Patron Ride', '60 days', 'ride', 'gold_patron_ride'),
      item('bubble_gold_patron', 'Gold Patron Bubble', '60 days', 'bubble', 'gold_patron_bubble'),
      {
        ...item('theme_gold_patron', 'Room Theme & Mic Wave', '30 days', 'theme', 'gold_patron_room_theme'),
        parts: ['royal-gold', 'gold_patron_mic_wave'],
      },
      item('voucher_vip3', 'Prince (VIP 3) Trial Card', '15 days', 'voucher'),
      item('voucher_svip2', 'Noble SVIP 2 Trial Card', '15 days', 'voucher'),
    ],
  },
  C: {
    tier: 'C',
    title: 'Sovereign',
    packId: 'topup_5799',
    storePriceInr: 5_799,
    totalGold: 172_000_000,
    superCoins: 50_000_000,
    firstRechargeBonusGold: 50_000_000,
    items: [
      item('custom_id_perm_4', 'Permanent 4-char Custom ID', FOREVER, 'id'),
      item('frame_sovereign', 'Sovereign Avatar Frame', FOREVER, 'frame', 'sovereign_frame'),
      item('ride_sovereign', 'Sovereign Ride', FOREVER, 'ride', 'sovereign_ride'),
      item('bubble_sovereign', 'Sovereign Chat Bubble', FOREVER, 'bubble', 'sovereign_bubble'),
      item('theme_sovereign_mic', 'Sovereign Mic Theme & Wave', FOREVER, 'theme', 'sovereign_mic_wave'),
      item('theme_sovereign_bg', 'Name Card & Profile Theme', FOREVER, 'theme', 'sovereign_profile_theme'),
      {
        ...item('badge_founder', 'Founder Badge & Gold Name', FOREVER, 'badge', 'founder_badge'),
        parts: ['founder_badge', 'sovereign_gold_name'],
      },
      item('voucher_vip6', 'President (VIP 6) Trial Card', '30 days', 'voucher'),
      item('voucher_svip6', 'Noble SVIP 6 Trial Card', '30 days', 'voucher'),
      item('daily_gold_chest', 'Sovereign Daily Chest (500K Gold/day)', '30 days', 'daily_gold'),
    ],
  },
};

/** The Exp that each SVIP tier needs. Only purchases within one month count. */
export const SVIP_EXP_THRESHOLDS: Record<number, number> = {
  1: 1_000,
  2: 3_000,
  3: 7_000,
  4: 15_000,
  5: 30_000,
  6: 60_000,
  7: 110_000,
  8: 200_000,
  9: 330_000,
  10: 500_000,
};

/**
 * Has to match the number of thresholds above, because `svipTierAt` counts the thresholds that
 * were reached and doesn't use this constant. The pack for 5,799 gives 50,000 Exp, which passes
 * five of them, so it leads to tier 5 by itself.
 */
export const HIGHEST_SVIP_TIER = 10;

/** The SVIP tier for the Exp of a month. 0 below the first tier. */
export const svipTierAt = (monthlyExp: number): number =>
  Object.values(SVIP_EXP_THRESHOLDS).filter((needed) => needed <= monthlyExp).length;
