// What people own. Every change raises the version, so that a late balance never overwrites a newer one.
import { randomUUID } from 'node:crypto';
import { refuse } from '../http/refusal';
import { type World, worldState } from './world';

export type Currency = 'goldCoins' | 'superCoins' | 'diamonds' | 'superDiamonds';

export interface WalletActivity {
  _id: string;
  type: string;
  note?: string | Record<string, unknown>;
  createdAt: string;
  goldCoinsDelta?: number;
  superCoinsDelta?: number;
  diamondsDelta?: number;
  superDiamondsDelta?: number;
}

export interface Wallet extends Record<Currency, number> {
  balanceVersion: number;
  hasRecharged: boolean;
  recentActivity: WalletActivity[];
}

const MOST_ACTIVITY = 50;

const wallets = worldState(() => new Map<string, Wallet>());

export function walletOf(world: World, userId: string): Wallet {
  let wallet = wallets(world).get(userId);
  if (!wallet) {
    // People of the demo world can afford to try everything; who is new begins with a welcome gift.
    const isNew = world.now() - (world.people.get(userId)?.createdAt ?? 0) < 86_400_000;
    wallet = {
      goldCoins: isNew ? 1_000 : 2_500_000,
      superCoins: isNew ? 0 : 12_000,
      diamonds: isNew ? 0 : 4_800,
      superDiamonds: isNew ? 0 : 1_250,
      balanceVersion: 1,
      hasRecharged: !isNew,
      recentActivity: [],
    };
    wallets(world).set(userId, wallet);
  }
  return wallet;
}

/** Adds to a balance, or takes from it; refused when there is not enough. `type` names the movement in the history. */
export function pay(
  world: World,
  userId: string,
  currency: Currency,
  amount: number,
  type: string,
  note?: WalletActivity['note'],
): Wallet {
  const wallet = walletOf(world, userId);
  if (wallet[currency] + amount < 0) {
    throw refuse(402, 'INSUFFICIENT_COINS', 'You do not have enough coins.', {
      balance: wallet[currency],
      needed: -amount,
    });
  }
  wallet[currency] += amount;
  wallet.balanceVersion += 1;
  wallet.recentActivity.unshift({
    _id: randomUUID(),
    type,
    note,
    createdAt: new Date(world.now()).toISOString(),
    [`${currency}Delta`]: amount,
  });
  wallet.recentActivity.length = Math.min(wallet.recentActivity.length, MOST_ACTIVITY);
  return wallet;
}
