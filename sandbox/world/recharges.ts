// What buying coins gives: the pack, the bonus of a first purchase, and the month's Exp.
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
import { reachSvip } from './ranks';
import { exchange } from './wallets';
import { type World, worldState } from './world';

interface Account {
  claimed: Set<RechargeTier>;
  /** "YYYY-MM" to the Exp of that month. */
  exp: Map<string, number>;
}

const accounts = worldState(() => new Map<string, Account>());

const EXP_PER_RUPEE = 10;

const monthOf = (world: World) => monthKey(world.now());

function accountOf(world: World, userId: string): Account {
  let account = accounts(world).get(userId);
  if (!account) {
    // Whoever has an SVIP tier has recharged for it, and is on the way to the next one.
    const reached = SVIP_EXP_THRESHOLDS[world.people.get(userId)?.svipTier ?? 0] ?? 0;
    account = { claimed: new Set(), exp: new Map([[monthOf(world), reached * 1.3]]) };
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

export const addRecharge = (world: World, userId: string, rupees: number): void =>
  addExp(world, userId, rupees * EXP_PER_RUPEE);

export const claimedTiersOf = (world: World, userId: string): RechargeTier[] => [
  ...accountOf(world, userId).claimed,
];

export function packOf(id: string): TopUpPack {
  const pack = DEFAULT_TOPUP_PACKS.find((one) => one.id === id);
  if (!pack) throw refuse(404, 'PACK_NOT_FOUND', 'This pack is no longer on sale.');
  return pack;
}

/** Hands a paid pack over. */
export function creditPack(world: World, userId: string, pack: TopUpPack) {
  const account = accountOf(world, userId);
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
    // Net of the store's share, as the amounts of the pack are.
    inrAmount: pack.netInr,
    tierId: pack.id,
    isFirstRecharge,
  };
}
