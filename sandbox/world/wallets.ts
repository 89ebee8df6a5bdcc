// Balances of users. Every change raises the wallet's version, so that clients can ignore an older
// balance that arrives late.
import { randomUUID } from 'node:crypto';
import { LUCKY_GAME_NAMES, TABLE_GAME_NAMES } from '@/shared/game-names';
import type { WalletActivity, WalletBalances } from '@/shared/wire/wallet';
import { refuse } from '../http/refusal';
import { type World, worldState } from './world';

export type Currency = keyof WalletBalances;

export interface Wallet extends WalletBalances {
  balanceVersion: number;
  hasRecharged: boolean;
  recentActivity: WalletActivity[];
}

const NAMES: Record<Currency, string> = {
  goldCoins: 'Gold Coins',
  superCoins: 'Super Coins',
  diamonds: 'Diamonds',
  superDiamonds: 'Super Diamonds',
};
const GAMES: Record<string, string> = { ...LUCKY_GAME_NAMES, ...TABLE_GAME_NAMES };
const MAX_ACTIVITY = 50;
const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;

/** Recent movements that most wallets of the demo world begin with. */
const LATELY: [hoursAgo: number, type: string, changes: Partial<WalletBalances>, note?: string][] = [
  [2, 'gift_sent', { goldCoins: -1_990 }, 'Masala Chai × 10'],
  [3, 'gift_received', { diamonds: 640 }],
  [5, 'game_payout', { goldCoins: 24_000 }, 'Ludo'],
  [6, 'game_buy_in', { goldCoins: -12_000 }, 'Ludo'],
  [20, 'daily_login', { goldCoins: 50_000 }],
  [26, 'free_spin', { goldCoins: 1_240 }],
  [31, 'diamonds_exchange', { diamonds: -2_000, goldCoins: 800 }],
  [50, 'store_purchase', { goldCoins: -60_000 }, 'Pink Roses'],
  [74, 'gold_purchase', { goldCoins: 1_020_000, superCoins: 500_000 }, '₹59 Starter Pack'],
  [120, 'quest', { superCoins: 500 }],
  [170, 'level_up_reward', { goldCoins: 8_800 }],
];

const wallets = worldState(() => new Map<string, Wallet>());

function entry(at: number, type: string, changes: Partial<WalletBalances>, note?: WalletActivity['note']) {
  const deltas = Object.entries(changes).map(([currency, delta]) => [`${currency}Delta`, delta]);
  return {
    _id: randomUUID(),
    type,
    // Clients show the note as it is, so it needs the game's name instead of its code.
    note: typeof note === 'string' ? (GAMES[note] ?? note) : note,
    createdAt: new Date(at).toISOString(),
    ...Object.fromEntries(deltas),
  } as WalletActivity;
}

export function walletOf(world: World, userId: string): Wallet {
  let wallet = wallets(world).get(userId);
  if (!wallet) {
    // People of the demo world can afford to try everything. New users get their first coins once
    // their profile is complete.
    const isNew = (world.people.get(userId)?.createdAt ?? 0) > Math.min(world.beganAt, world.now() - DAY_MS);
    const chance = world.random(`lately ${userId}`);
    wallet = {
      goldCoins: isNew ? 0 : 2_500_000,
      superCoins: isNew ? 0 : 12_000,
      diamonds: isNew ? 0 : 4_800,
      superDiamonds: isNew ? 0 : 1_250,
      balanceVersion: 1,
      hasRecharged: !isNew,
      recentActivity: isNew
        ? []
        : LATELY.filter(() => chance.next() < 0.8).map(([hours, type, changes, note]) =>
            entry(world.now() - hours * HOUR_MS, type, changes, note),
          ),
    };
    wallets(world).set(userId, wallet);
  }
  return wallet;
}

type Listener = (
  world: World,
  userId: string,
  changes: Partial<WalletBalances>,
  type: string,
  note?: WalletActivity['note'],
) => void;
const listeners: Listener[] = [];

/** Calls `run` whenever money moves. Levels and missions use this to follow what people earn and spend. */
export function onMoneyMoved(run: Listener): void {
  listeners.push(run);
}

/**
 * Changes several balances at once, or throws and changes none if one is too low. `type` names the movement.
 */
export function exchange(
  world: World,
  userId: string,
  changes: Partial<WalletBalances>,
  type: string,
  note?: WalletActivity['note'],
): Wallet {
  const wallet = walletOf(world, userId);
  const moved = Object.entries(changes) as [Currency, number][];
  for (const [currency, amount] of moved) {
    if (wallet[currency] + amount >= 0) continue;
    throw refuse(402, 'INSUFFICIENT_COINS', `You do not have enough ${NAMES[currency]}.`, {
      balance: wallet[currency],
      needed: -amount,
    });
  }
  for (const [currency, amount] of moved) wallet[currency] += amount;
  wallet.balanceVersion += 1;
  wallet.recentActivity.unshift(entry(world.now(), type, changes, note));
  wallet.recentActivity.length = Math.min(wallet.recentActivity.length, MAX_ACTIVITY);
  for (const run of listeners) run(world, userId, changes, type, note);
  tellOtherPhones(world, userId);
  return wallet;
}

const awaitingBalance = worldState(() => new Set<string>());

/** Updates the balance on the user's other phones, once for a burst of payments. */
function tellOtherPhones(world: World, userId: string): void {
  if (awaitingBalance(world).has(userId) || world.connections.ofUser(userId).length < 2) return;
  awaitingBalance(world).add(userId);
  world.clock.after(1_000, () => {
    awaitingBalance(world).delete(userId);
    tellBalance(world, userId);
  });
}

/** Takes a stake for a game against the house. Game screens recognise the refusal by its code. */
export function payStake(world: World, userId: string, coins: number, game: string): Wallet {
  if (walletOf(world, userId).goldCoins < coins)
    throw refuse(402, 'INSUFFICIENT_BALANCE', 'You do not have enough Gold Coins.');
  return pay(world, userId, 'goldCoins', -coins, 'game_bet', game);
}

/** Adds to a balance, or takes from it if `amount` is negative. */
export const pay = (
  world: World,
  userId: string,
  currency: Currency,
  amount: number,
  type: string,
  note?: WalletActivity['note'],
): Wallet => exchange(world, userId, { [currency]: amount }, type, note);

/** For users whose coins changed without their own request: makes their phones load the balance again. */
export const tellBalance = (world: World, userId: string): void =>
  world.pushToUser(userId, { type: 'WALLET_CHANGED', payload: {} });
