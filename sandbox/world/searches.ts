// Users who are searching for an opponent or a blind date. Each can only have one search.
import { randomUUID } from 'node:crypto';
import type { ActiveSearch } from '@/shared/wire/matching';
import { STAYS, whenParting } from './partings';
import { hasBlocked, requireAge } from './people';
import type { Person } from './records';
import { type World, worldState } from './world';

export interface Search {
  kind: ActiveSearch['kind'];
  ticketId: string;
  user: Person;
  game?: string;
  mode?: string;
  buyIn?: number;
  joinedAt: number;
  lastSeenAt: number;
}

type Wish = Pick<Search, 'kind' | 'game' | 'mode' | 'buyIn'>;

/** A search ends after this time without a sign of life. Clients send one every 30 seconds. */
const MISSED_MS = 100_000;

const searches = worldState(() => new Map<string, Search>());

export function searchOf(world: World, userId: string): Search | undefined {
  const search = searches(world).get(userId);
  if (search && world.now() - search.lastSeenAt > MISSED_MS) endSearch(world, userId);
  return searches(world).get(userId);
}

export const endSearch = (world: World, userId: string): boolean => searches(world).delete(userId);

/** Ends a search and tells the user's phones, which may still show it. With `kind`, only a search of that kind ends. */
export function cancelSearch(world: World, userId: string, reason: string, kind?: Search['kind']): void {
  const search = searchOf(world, userId);
  if (!search || (kind && search.kind !== kind)) return;
  endSearch(world, userId);
  world.pushToUser(userId, { type: 'MATCHING_CANCELLED', reason });
}

// What happens to a search when a block, a kick or a ban parts people: see partings.ts.
whenParting('a search', {
  // Blocked people are never matched.
  blocked: STAYS,
  putOut: STAYS,
  banned: (world, { id }) => void endSearch(world, id),
  deleted: (world, { id }) => void endSearch(world, id),
  ended: STAYS,
});

export function keepSearching(world: World, userId: string, kind: Search['kind']): boolean {
  const search = searchOf(world, userId);
  if (search?.kind !== kind) return false;
  search.lastSeenAt = world.now();
  return true;
}

const isSame = (one: Wish, other: Wish) =>
  one.kind === other.kind && one.game === other.game && one.mode === other.mode && one.buyIn === other.buyIn;

/** Starts a search, which replaces a different one. Repeating the same search changes nothing. */
export function beginSearch(world: World, user: Person, wish: Wish): Search {
  requireAge(user);
  const held = searchOf(world, user.id);
  if (held && isSame(held, wish)) return held;
  if (held) {
    const { kind: newKind, game: newGame } = wish;
    world.pushToUser(user.id, { type: 'MATCHING_CANCELLED', reason: 'replaced', newKind, newGame });
  }
  const now = world.now();
  const search = { ...wish, ticketId: `gmt_${randomUUID()}`, user, joinedAt: now, lastSeenAt: now };
  searches(world).set(user.id, search);
  return search;
}

/** Another user's search for the same game or date. The one that has waited longest comes first. */
export const partnerFor = (
  world: World,
  search: Search,
  mayMeet: (other: Person) => boolean = () => true,
): Search | undefined =>
  [...searches(world).keys()]
    .flatMap((userId) => searchOf(world, userId) ?? [])
    .find(
      (other) =>
        other !== search &&
        isSame(other, search) &&
        !hasBlocked(search.user, other.user) &&
        !hasBlocked(other.user, search.user) &&
        mayMeet(other.user),
    );
