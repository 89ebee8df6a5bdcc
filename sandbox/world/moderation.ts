// What the platform's staff does to an account, everywhere at once.
import type { ModerationWarning } from '@/shared/wire/room-administration';
import type { Person } from './records';
import { type World, worldState } from './world';

const mutes = worldState(() => new Map<string, number>());
const warnings = worldState(() => new Map<string, ModerationWarning[]>());
const banEnds = worldState(() => new Map<string, number>());

/** Null for who may speak. */
export function mutedUntil(world: World, userId: string): number | null {
  const until = mutes(world).get(userId) ?? 0;
  return until > world.now() ? until : null;
}

export function muteEverywhere(world: World, userId: string, minutes: number): void {
  mutes(world).set(userId, world.now() + minutes * 60_000);
}

export const unmuteEverywhere = (world: World, userId: string) => mutes(world).delete(userId);

export function banAccount(world: World, person: Person, minutes: number, reason: string): void {
  const until = world.now() + minutes * 60_000;
  const day = new Date(until).toISOString().slice(0, 10);
  person.banned = { message: `Your account is suspended until ${day}: ${reason}` };
  banEnds(world).set(person.id, until);
  world.clock.after(minutes * 60_000, () => {
    if (banEnds(world).get(person.id) === until) unbanAccount(world, person);
  });
}

export function unbanAccount(world: World, person: Person): void {
  person.banned = null;
  banEnds(world).delete(person.id);
}

export const banEndOf = (world: World, userId: string) => banEnds(world).get(userId) ?? null;

export const warningsOf = (world: World, userId: string) => warnings(world).get(userId) ?? [];

export function warn(world: World, userId: string, reason: string): void {
  const entry = { reason, createdAt: new Date(world.now()).toISOString() };
  warnings(world).set(userId, [entry, ...warningsOf(world, userId)]);
}
