// VIP and SVIP: prices, privileges and vouchers.
import { SVIP_EXP_THRESHOLDS } from '@/shared/top-up-packs';
import type { VipStatus, VipTiers, VoucherPage } from '@/shared/wire/vip';
import { number, page, text } from '../http/input';
import { get, post } from '../http/route';
import { perksOf } from '../world/perks';
import {
  buyRank,
  claimGold,
  dailyGoldOf,
  hasClaimedGold,
  membershipOf,
  pricesOf,
  type Track,
} from '../world/ranks';
import { monthlyExpOf } from '../world/recharges';
import { redeem, vouchersOf } from '../world/vouchers';
import { walletOf } from '../world/wallets';

/**
 * Puts the rank, perk and voucher functions of the world behind routes; the rules for buying,
 * claiming and redeeming are left to them. Both purchase routes come from this table and differ
 * only in the track they pass to `buyRank`.
 */
const TRACKS: [path: '/vip/buy' | '/vip/svip/buy', track: Track][] = [
  ['/vip/buy', 'vip'],
  ['/vip/svip/buy', 'svip'],
];

export const routes = [
  get('/vip/status', ({ world, user }): VipStatus => {
    // The tier numbers sent come from the memberships, while the active flags and the presence of
    // `vipPaidUntil` depend on the tiers on the user.
    const vip = membershipOf(world, user, 'vip');
    const svip = membershipOf(world, user, 'svip');
    // The next target is the first threshold strictly above this, so reaching one exactly already
    // points to the one after. Beyond the last it is undefined and disappears from the JSON.
    const exp = monthlyExpOf(world, user.id);
    return {
      vipTier: vip.reached,
      svipTier: svip.reached,
      isVipActive: user.vipTier > 0,
      isSvipActive: user.svipTier > 0,
      ...(user.vipTier > 0 && { vipPaidUntil: new Date(vip.until).toISOString() }),
      monthlyRechargeExp: exp,
      nextTargetExp: Object.values(SVIP_EXP_THRESHOLDS).find((target) => target > exp),
      vipPricesScTable: Object.fromEntries(pricesOf('vip').map(({ rank, coinPrice }) => [rank, coinPrice])),
      svipExpThresholdsTable: SVIP_EXP_THRESHOLDS,
      svipDailyGold: dailyGoldOf(user),
      vipDailyGold: 0,
      dailyClaimedToday: hasClaimedGold(world, user),
      swapActive: false,
      walletSuperCoins: walletOf(world, user.id).superCoins,
      hasAnonymous: false,
      isAnonymous: user.isAnonymous,
    };
  }),

  get('/vip/tiers', (): VipTiers => ({ vip: pricesOf('vip'), svip: pricesOf('svip') })),

  get('/vip/perks', ({ user }) => perksOf(user)),

  ...TRACKS.map(([path, track]) =>
    post(path, ({ world, user, body }) => {
      // A tier that is missing or not a number is passed on as 0, so `buyRank` has to deal with
      // it.
      buyRank(world, user, track, number(body.tier) ?? 0);
      return {};
    }),
  ),

  post('/vip/svip/claim-daily', ({ world, user }) => ({ coinsGranted: claimGold(world, user) })),

  get('/vouchers', ({ world, user, query }): VoucherPage => page(vouchersOf(world, user.id), query)),

  post('/vouchers/:id/redeem', ({ world, user, params, body }) => {
    redeem(world, user, params.id, text(body.customId));
    return {};
  }),
];
