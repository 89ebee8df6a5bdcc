// Purchases of coins: the pack, the bonus for a first purchase, and the month's Exp, which decides the SVIP rank.
import {
  DEFAULT_TOPUP_PACKS,
  FIRST_RECHARGE_TIERS,
  type RechargeTier,
  SVIP_EXP_THRESHOLDS,
  type TopUpPack,
} from '@/shared/top-up-packs';
import { refuse } from '../http/refusal';
import { monthKey } from './calendar';
import { giveFirstRecharge } from './first-recharge';
import { givenRank, reachSvip } from './ranks';
import { exchange, walletOf } from './wallets';
import { type World, worldState } from './world';

interface Order {
  /** In rupees. */
  price: number;
  superCoins: number;
  at: number;
}

interface Account {
  /** Newest first. */
  orders: Order[];
  claimed: Set<RechargeTier>;
  /** By month ("YYYY-MM"). */
  exp: Map<string, number>;
}

const accounts = worldState(() => new Map<string, Account>());

const EXP_PER_RUPEE = 10;

const monthOf = (world: World) => monthKey(world.now());

const orderOf = ({ storePrice, superCoins }: TopUpPack, at: number): Order => ({
  price: storePrice,
  superCoins,
  at,
});

/** Packs that have this Exp together, the largest first. */
function packsFor(exp: number): TopUpPack[] {
  const pack = DEFAULT_TOPUP_PACKS.findLast((one) => one.exp <= exp);
  return pack ? [pack, ...packsFor(exp - pack.exp)] : [];
}

/** Purchases from before the world began, taken from the wallet's history. */
const boughtBefore = (world: World, userId: string): Order[] =>
  walletOf(world, userId).recentActivity.flatMap(({ type, note, createdAt }) => {
    const pack =
      type === 'gold_purchase' && DEFAULT_TOPUP_PACKS.find(({ displayName }) => displayName === note);
    return pack ? [orderOf(pack, Date.parse(createdAt))] : [];
  });

function accountOf(world: World, userId: string): Account {
  let account = accounts(world).get(userId);
  if (!account) {
    // A demo account with an SVIP rank must have recharged enough for it, and some more for the next one.
    const person = world.people.get(userId);
    const reached = SVIP_EXP_THRESHOLDS[person ? givenRank(world, person, 'svip') : 0] ?? 0;
    const exp = reached * 1.3;
    account = {
      orders: [...packsFor(exp).map((pack) => orderOf(pack, world.beganAt)), ...boughtBefore(world, userId)],
      claimed: new Set(),
      exp: new Map([[monthOf(world), exp]]),
    };
    accounts(world).set(userId, account);
  }
  return account;
}

export const monthlyExpOf = (world: World, userId: string): number =>
  accountOf(world, userId).exp.get(monthOf(world)) ?? 0;

export function addExp(world: World, userId: string, exp: number): void {
  const monthly = monthlyExpOf(world, userId) + exp;
  accountOf(world, userId).exp.set(monthOf(world), monthly);
  const person = world.people.get(userId);
  if (person) reachSvip(world, person, monthly);
}

/** Rupees spent this month. */
export const rechargedInr = (world: World, userId: string): number =>
  Math.round(monthlyExpOf(world, userId) / EXP_PER_RUPEE);

/** Counts money that was paid outside of the coin store. */
export function addRecharge(world: World, userId: string, rupees: number): void {
  accountOf(world, userId).orders.unshift({ price: rupees, superCoins: 0, at: world.now() });
  addExp(world, userId, rupees * EXP_PER_RUPEE);
}

export const ordersOf = (world: World, userId: string): readonly Order[] => accountOf(world, userId).orders;

export const claimedTiersOf = (world: World, userId: string): RechargeTier[] => [
  ...accountOf(world, userId).claimed,
];

export function packOf(id: string): TopUpPack {
  const pack = DEFAULT_TOPUP_PACKS.find((one) => one.id === id);
  if (!pack) throw refuse(404, 'PACK_NOT_FOUND', 'This pack is no longer on sale.');
  return pack;
}

/** Credits a paid pack. */
export function creditPack(world: World, userId: string, pack: TopUpPack) {
  const account = accountOf(world, userId);
  account.orders.unshift(orderOf(pack, world.now()));
  const tier = pack.firstRechargeTier;
  const isFirstRecharge = tier !== undefined && !account.claimed.has(tier);
  if (isFirstRecharge) {
    account.claimed.add(tier);
    giveFirstRecharge(world, userId, tier);
  }
  const coinsCredited = isFirstRecharge ? FIRST_RECHARGE_TIERS[tier].totalGold : pack.totalGold;
  const changes = { goldCoins: coinsCredited, superCoins: pack.superCoins };
  exchange(world, userId, changes, 'gold_purchase', pack.displayName).hasRecharged = true;
  addExp(world, userId, pack.exp);
  return {
    coinsCredited,
    baseCoins: pack.baseGold,
    superCoinsCredited: pack.superCoins,
    // Without the store's commission, like the amounts of the packs.
    inrAmount: pack.netInr,
    tierId: pack.id,
    isFirstRecharge,
  };
}
