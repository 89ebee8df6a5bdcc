// Everything that people own, whether worn or used up. What they wear is stored in their own record,
// which wardrobe.ts changes.
import { randomUUID } from 'node:crypto';
import { refuse } from '../http/refusal';
import { type World, worldState } from './world';

const DAY_MS = 86_400_000;
/** How long an ended rental is still listed, so that it can be renewed. */
const SHOWN_AFTER_END_MS = 30 * DAY_MS;

export interface Holding {
  id: string;
  /**
   * A category of the store, "sound_pack", "custom_id", "gift", "voucher", "svip_voucher", "badge", or
   * "unlock" for things that have no other use.
   */
  category: string;
  key: string;
  /** "store", "vip", "svip", "role", "performer", "reward", … */
  source: string;
  /** Null if it never ends. */
  until: number | null;
  /** How many the user has; always 1 for things that are worn. */
  count: number;
  obtainedAt: number;
  /** For vouchers: the text on it, or the terms of a custom id, such as "4-6:15d" (see vouchers.ts). */
  param?: string;
  /** For vouchers: what it can be exchanged for. */
  gives?: Grant;
}

/** Something to give to a user. */
export interface Grant {
  category: string;
  key: string;
  source?: string;
  /** Without it, the thing never ends. */
  days?: number;
  count?: number;
  param?: string;
  gives?: Grant;
}

const holdings = worldState(() => new Map<string, Holding[]>());

/** Categories in which each thing is a holding of its own, with its own end. */
const isSingle = (category: string) => category === 'voucher' || category === 'svip_voucher';

export const isRunning = (world: World, { until, count }: Holding): boolean =>
  count > 0 && (until === null || until > world.now());

/** What the user has, and rentals that ended lately. */
export function holdingsOf(world: World, userId: string, category?: string): Holding[] {
  const oldest = world.now() - SHOWN_AFTER_END_MS;
  return (holdings(world).get(userId) ?? []).filter(
    (holding) =>
      holding.count > 0 &&
      (holding.until === null || holding.until > oldest) &&
      (!category || holding.category === category),
  );
}

/** The user's holding with this key, if it has not ended. */
export const holds = (world: World, userId: string, key: string): Holding | undefined =>
  holdingsOf(world, userId).find((holding) => holding.key === key && isRunning(world, holding));

/** Gives something to a user. A running rental is extended; something without an end stays so. */
export function give(world: World, userId: string, grant: Grant): Holding {
  const { category, key, source = 'store', days, count = 1, param, gives } = grant;
  const own = holdings(world).get(userId) ?? [];
  holdings(world).set(userId, own);
  const held = isSingle(category)
    ? undefined
    : own.find((holding) => holding.key === key && holding.category === category);
  const isStillHeld = held && isRunning(world, held);
  const start = isStillHeld ? held.until : world.now();
  const until = days === undefined || start === null ? null : start + days * DAY_MS;
  if (!held) {
    const obtainedAt = world.now();
    const holding = { id: randomUUID(), category, key, source, until, count, obtainedAt, param, gives };
    own.push(holding);
    return holding;
  }
  const isCounted = category === 'gift';
  return Object.assign(held, {
    source: isStillHeld ? held.source : source,
    until,
    count: isStillHeld && isCounted ? held.count + count : count,
  });
}

/** Uses some of a holding up, or throws if there is not enough. */
export function spend(world: World, userId: string, holdingId: string, count = 1): Holding {
  const holding = holdingsOf(world, userId).find(({ id }) => id === holdingId);
  if (!holding || !isRunning(world, holding) || holding.count < count)
    throw refuse(409, 'NOT_OWNED', 'You no longer have this.');
  holding.count -= count;
  return holding;
}

/**
 * Things that are owned without being worn, for the user's record. Ended sound packs are included, so
 * that they can be renewed.
 */
export const unlockedAssetsOf = (world: World, userId: string): { assetKey: string; expiresAt?: string }[] =>
  holdingsOf(world, userId)
    .filter((one) => one.category === 'sound_pack' || (one.category === 'unlock' && isRunning(world, one)))
    .map(({ key, until }) => ({
      assetKey: key,
      ...(until !== null && { expiresAt: new Date(until).toISOString() }),
    }));
