// One inventory for everything that people own: what they wear, and what they use up. This file knows no people; what is
// worn stands in their records, and wardrobe.ts changes it.
import { randomUUID } from 'node:crypto';
import { refuse } from '../http/refusal';
import { type World, worldState } from './world';

const DAY_MS = 86_400_000;
/** So long an ended rental is still shown, so that it can be rented again. */
const SHOWN_AFTER_END_MS = 30 * DAY_MS;

export interface Holding {
  id: string;
  /** A category of the store, "sound_pack", "custom_id", "gift", "voucher", "svip_voucher", "badge", or "unlock" for what is simply had. */
  category: string;
  key: string;
  /** "store", "vip", "svip", "role", "performer", "reward", … */
  source: string;
  /** Null for what is theirs for good. */
  until: number | null;
  /** How many of it; things that are worn count once. */
  count: number;
  obtainedAt: number;
  /** Of a voucher: what it says of itself, and what it turns into. */
  param?: string;
  gives?: Grant;
}

export interface Grant {
  category: string;
  key: string;
  source?: string;
  /** Without them it is for good. */
  days?: number;
  count?: number;
  param?: string;
  gives?: Grant;
}

const holdings = worldState(() => new Map<string, Holding[]>());

/** Several of these are several things, each with an end of its own. */
const isSingle = (category: string) => category === 'voucher' || category === 'svip_voucher';

export const isRunning = (world: World, { until, count }: Holding): boolean =>
  count > 0 && (until === null || until > world.now());

/** Everything of somebody, and what ended lately. */
export function holdingsOf(world: World, userId: string, category?: string): Holding[] {
  const oldest = world.now() - SHOWN_AFTER_END_MS;
  return (holdings(world).get(userId) ?? []).filter(
    (holding) =>
      holding.count > 0 &&
      (holding.until === null || holding.until > oldest) &&
      (!category || holding.category === category),
  );
}

/** The holding of this key that has not ended. */
export const holds = (world: World, userId: string, key: string): Holding | undefined =>
  holdingsOf(world, userId).find((holding) => holding.key === key && isRunning(world, holding));

/** Gives something. A rental that still runs goes on from its end; what is theirs for good stays so. */
export function give(world: World, userId: string, grant: Grant): Holding {
  const { category, key, source = 'store', days, count = 1, param, gives } = grant;
  const own = holdings(world).get(userId) ?? [];
  holdings(world).set(userId, own);
  const held = isSingle(category)
    ? undefined
    : own.find((holding) => holding.key === key && holding.category === category);
  const isHeld = held && isRunning(world, held);
  const start = isHeld ? held.until : world.now();
  const until = days === undefined || start === null ? null : start + days * DAY_MS;
  if (!held) {
    const obtainedAt = world.now();
    const holding = { id: randomUUID(), category, key, source, until, count, obtainedAt, param, gives };
    own.push(holding);
    return holding;
  }
  const isCounted = category === 'gift';
  return Object.assign(held, {
    source: isHeld ? held.source : source,
    until,
    count: isHeld && isCounted ? held.count + count : count,
  });
}

/** Uses some of it up, or none: refused when there is not enough. */
export function spend(world: World, userId: string, holdingId: string, count = 1): Holding {
  const holding = holdingsOf(world, userId).find(({ id }) => id === holdingId);
  if (!holding || !isRunning(world, holding) || holding.count < count)
    throw refuse(409, 'NOT_OWNED', 'You no longer have this.');
  holding.count -= count;
  return holding;
}

/** What the records of people tell: things that are had without being worn. An ended rental can be renewed. */
export const unlockedAssetsOf = (world: World, userId: string): { assetKey: string; expiresAt?: string }[] =>
  holdingsOf(world, userId)
    .filter((one) => one.category === 'sound_pack' || (one.category === 'unlock' && isRunning(world, one)))
    .map(({ key, until }) => ({
      assetKey: key,
      ...(until !== null && { expiresAt: new Date(until).toISOString() }),
    }));
