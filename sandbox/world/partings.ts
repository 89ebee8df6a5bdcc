// Ends what people share (a table, a date, a proposal) when a block, a kick or a ban parts them. Each feature
// registers its handlers, and `part` runs them all. Handlers must not let anybody win by removing an
// opponent: they pay what was earned until then, and notify the other user once.
import type { Agency } from './agencies';
import type { Family } from './families';
import type { Person, Room } from './records';
import type { World } from './world';

/** The group that has ended. With `userId`, only that host leaves the agency. */
type Circle = { room: Room } | { family: Family } | { agency: Agency; userId?: string };

interface Partings {
  /** `by` has blocked `other` by name, and not as an anonymous stranger. */
  blocked: [world: World, by: Person, other: Person];
  /** Kicked from a room, banned from it, or blocked by its owner. */
  putOut: [world: World, room: Room, userId: string];
  /** Banned from the whole platform by the staff. */
  banned: [world: World, person: Person, isForGood: boolean];
  deleted: [world: World, person: Person];
  /** A room was closed, a family disbanded, an agency left. */
  ended: [world: World, circle: Circle];
}

/** Deliberately changes nothing: it is only a record of the past, or both can go on with it. */
export const STAYS = 'stays';

export type Fates = { [Way in keyof Partings]: typeof STAYS | ((...parting: Partings[Way]) => void) };

const rows = new Map<string, Fates>();

/**
 * Registers what happens to something that people have in common, for each way of parting. `partings.test.ts` needs a
 * case for everything that is registered.
 */
export const whenParting = (common: string, fates: Fates): void => void rows.set(common, fates);

export const inCommon = (): string[] => [...rows.keys()];

export function part<Way extends keyof Partings>(way: Way, ...parting: Partings[Way]): void {
  for (const fates of rows.values()) {
    const fate: Fates[Way] = fates[way];
    if (fate !== STAYS) (fate as (...parting: Partings[Way]) => void)(...parting);
  }
}
