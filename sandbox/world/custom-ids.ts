// Short numbers that people rent to replace their public ID.
import type { CustomIdCheckResult, CustomIdPrice } from '@/shared/wire/store';
import { refuse } from '../http/refusal';
import { give, holds, isRunning } from './inventory';
import { findPerson } from './people';
import { perksOf } from './perks';
import type { Person } from './records';
import { changeLooks } from './wardrobe';
import type { World } from './world';

/** Emergency numbers, and numbers that look official. */
const RESERVED = new Set(['000', '100', '101', '102', '108', '112', '911', '999', '1091', '1098', '000000']);

const DAY_MS = 86_400_000;
const FREE_DAYS = 30;
/** By the number of digits. */
const GOLD_FOR_A_WEEK: Record<number, number> = { 3: 2_400_000, 4: 900_000, 5: 300_000, 6: 90_000 };

/** True for one repeated digit, or digits in sequence. */
const isBeautiful = (id: string) =>
  /^(\d)\1+$/.test(id) || '0123456789'.includes(id) || '9876543210'.includes(id);

function priceOf(id: string, days: number): CustomIdPrice {
  const gold = (GOLD_FOR_A_WEEK[id.length] ?? 0) * (isBeautiful(id) ? 3 : 1) * (days === 30 ? 3 : 1);
  return { gold, superCoins: gold / 2 };
}

function refusalOf(world: World, id: string, person: Person): string | undefined {
  if (!/^\d{3,6}$/.test(id)) return 'Choose 3 to 6 digits.';
  if (RESERVED.has(id)) return 'Reserved';
  if (findPerson(world, (other) => other !== person && [other.customId, other.displayId].includes(id)))
    return 'Taken';
  return undefined;
}

export function checkId(world: World, person: Person, id: string): CustomIdCheckResult {
  const reason = refusalOf(world, id, person);
  const pricing = { days7: priceOf(id, 7), days30: priceOf(id, 30) };
  return reason ? { available: false, reason } : { available: true, pricing };
}

export function requireFreeId(world: World, person: Person, id: string): void {
  const reason = refusalOf(world, id, person);
  if (reason) throw refuse(409, 'CUSTOM_ID_TAKEN', reason === 'Taken' ? 'This ID is already taken.' : reason);
}

/**
 * Claims a number for free, as a privilege of a rank. It then ends a month from now,
 * however often it is claimed.
 */
export function claimId(world: World, person: Person, id: string): void {
  const end = holds(world, person.id, id)?.until ?? world.now();
  setCustomId(world, person, id, 'vip', Math.max(0, FREE_DAYS - (end - world.now()) / DAY_MS));
}

/** The person's price, with the discount of their rank. */
export function chargeFor(person: Person, id: string, days: number): CustomIdPrice {
  const { gold, superCoins } = priceOf(id, days);
  const share = 1 - (perksOf(person).customIdDiscountPercent ?? 0) / 100;
  return { gold: Math.round(gold * share), superCoins: Math.round(superCoins * share) };
}

/** Gives a person a number for some days, or without `days` for good. */
export function setCustomId(world: World, person: Person, id: string, source: string, days?: number): void {
  const holding = give(world, person.id, { category: 'custom_id', key: id, source, days });
  changeLooks(world, person, { customId: id });
  if (holding.until === null) return;
  world.clock.after(holding.until - world.now(), () => {
    if (person.customId === id && !isRunning(world, holding)) changeLooks(world, person, { customId: null });
  });
}
