// Balances, conversions between currencies, and privilege cards.
import { number, text } from '../http/input';
import { refuse } from '../http/refusal';
import { get, post } from '../http/route';
import { agencyOf } from '../world/agencies';
import { cardsFor, claimDailyGold } from '../world/privilege-cards';
import type { Person } from '../world/records';
import { exchange, walletOf } from '../world/wallets';
import { cashOf, mayWithdraw, requestWithdrawal } from '../world/withdrawals';
import type { World } from '../world/world';

/**
 * Applied with rounding down: 100 diamonds give 40 gold, and 101 give 40 as well.
 */
const GOLD_PER_DIAMOND = 0.4;
const MIN_DIAMONDS = 100;
/**
 * The smallest package has to stay first, because its `sd` is the least amount that a withdrawal
 * accepts. All four have the same rate of 20,000 super diamonds per rupee.
 */
export const CASHOUT_PACKAGES = [
  { sd: 10_000_000, inr: 500 },
  { sd: 50_000_000, inr: 2_500 },
  { sd: 100_000_000, inr: 5_000 },
  { sd: 250_000_000, inr: 12_500 },
];
const UPI_ID = /^[a-z0-9][a-z0-9._-]{1,255}@[a-z][a-z0-9]{1,63}$/i;

/**
 * Returns the amount as an integer of at least `least`, or throws a refusal with status 400. The
 * lower limit matters to the callers that negate the amount for the debit: a negative input would
 * turn the debit into a credit.
 */
function whole(value: unknown, least = 1): number {
  const amount = number(value);
  if (amount === null || !Number.isInteger(amount) || amount < least)
    throw refuse(400, 'INVALID_AMOUNT', `Enter at least ${least}.`);
  return amount;
}

/**
 * The short list of the client's wallet has titles for these types. It shows all others as they are, so those are sent as
 * words.
 */
const TITLED = [
  'gift_sent',
  'gift_received',
  'store_purchase',
  'vip_purchase',
  'svip_purchase',
  'gold_purchase',
  'super_coin_purchase',
  'level_up_reward',
  'trial_reward',
  'withdrawal',
  'super_diamonds_withdrawal',
  'reseller_transfer',
  'admin_adjustment',
  'game_payout',
  'game_buy_in',
  'daily_login',
  'quest',
  'season_free',
  'free_spin',
  'diamonds_exchange',
];
/**
 * Makes words of a type that has no title: `super_diamond_conversion` becomes "Super diamond
 * conversion", while `gift_sent` stays as it is.
 */
const shownType = (type: string) =>
  TITLED.includes(type) ? type : type.charAt(0).toUpperCase() + type.slice(1).replaceAll('_', ' ');

/** Converts super diamonds one to one. */
function convertSd(world: World, user: Person, amount: number, into: 'goldCoins' | 'superCoins') {
  // Debit and credit go into one call of `exchange`, so both belong to the same change of the
  // wallet.
  exchange(world, user.id, { superDiamonds: -amount, [into]: amount }, 'super_diamond_conversion');
}

export const routes = [
  get('/me/wallet', ({ world, user }) => {
    // The answer is built as a new object with new activity entries. Writing the shown types into
    // the wallet itself would change the records of the world.
    const wallet = walletOf(world, user.id);
    const agency = agencyOf(world, user.id);
    return {
      ...wallet,
      recentActivity: wallet.recentActivity.map((entry) => ({ ...entry, type: shownType(entry.type) })),
      coins: wallet.goldCoins,
      // Only hosts of an agency can withdraw money.
      canWithdraw: mayWithdraw(world, user.id),
      isAgencyMember: agency !== undefined,
      agencyId: agency?.id ?? null,
    };
  }),

  post('/wallet/convert-diamonds', ({ world, user, body }) => {
    const diamonds = whole(body.diamondsAmount, MIN_DIAMONDS);
    // The fraction is lost to the user, as all the diamonds are debited: 199 diamonds cost 199 and
    // bring 79 gold.
    const gold = Math.floor(diamonds * GOLD_PER_DIAMOND);
    exchange(world, user.id, { diamonds: -diamonds, goldCoins: gold }, 'diamonds_exchange');
    return { diamondsDebited: diamonds, coinsCredited: gold, goldCredited: gold };
  }),

  post('/wallet/convert-super-diamonds/gold', ({ world, user, body }) => {
    const amount = whole(body.superDiamondsAmount);
    convertSd(world, user, amount, 'goldCoins');
    return { goldCredited: amount };
  }),
  post('/wallet/convert-super-diamonds/super-coins', ({ world, user, body }) => {
    const amount = whole(body.superDiamondsAmount);
    convertSd(world, user, amount, 'superCoins');
    return { superCoinsCredited: amount };
  }),
  post('/wallet/convert-sd', ({ world, user, body }) => {
    const to = text(body.to);
    if (to !== 'gold' && to !== 'super_coin')
      throw refuse(400, 'INVALID_INPUT', 'Choose gold or super coins.');
    // Takes the entire balance, not an amount from the request. A balance of 0 fails in `whole`
    // and is refused as `INVALID_AMOUNT`, so no empty conversion is recorded.
    const amount = whole(walletOf(world, user.id).superDiamonds);
    convertSd(world, user, amount, to === 'gold' ? 'goldCoins' : 'superCoins');
    return { superDiamondsDebited: amount, to };
  }),

  post('/wallet/withdrawals', ({ world, user, body }) => {
    // Eligibility comes first, so users who may not withdraw get this refusal whatever else they
    // sent.
    if (!mayWithdraw(world, user.id))
      throw refuse(403, 'NOT_ELIGIBLE', 'Withdrawals are reserved for agency members.');
    if (!UPI_ID.test(text(body.upiId))) throw refuse(400, 'INVALID_UPI', 'This UPI ID cannot be paid.');
    // The least amount is the first package's 10,000,000. Larger whole numbers pass this check
    // even if they match no package.
    const amount = whole(body.superDiamondsAmount, CASHOUT_PACKAGES[0]!.sd);
    requestWithdrawal(world, user, amount, text(body.upiId));
    return { cashAmountInr: cashOf(amount) };
  }),

  get('/cards', ({ world, user }) => ({ purchasingEnabled: true, cards: cardsFor(world, user.id) })),
  post('/cards/:cardType/claim', ({ world, user, params }) => {
    claimDailyGold(world, user.id, params.cardType);
    return {};
  }),
];
