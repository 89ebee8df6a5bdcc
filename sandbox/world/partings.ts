// What becomes of what people have in common when they part. Each feature brings its row, and whoever parts people tells it
// here, without knowing of tables, dates and proposals. Nobody wins by putting the other one out, what was earned until then is
// paid, and the other one is told, once.
import type { Agency } from './agencies';
import type { Family } from './families';
import type { Person, Room } from './records';
import type { World } from './world';

/** What held people together. With `userId` an agency ends for one host alone. */
type Circle = { room: Room } | { family: Family } | { agency: Agency; userId?: string };

interface Partings {
  /** The first wants nothing more to do with the second, whom they know by name. */
  blocked: [world: World, by: Person, other: Person];
  /** Kicked or banned, or blocked by the room's owner. */
  putOut: [world: World, room: Room, userId: string];
  /** By the staff, from all of Tavrio. */
  banned: [world: World, person: Person, isForGood: boolean];
  deleted: [world: World, person: Person];
  /** Closed, disbanded, left. */
  ended: [world: World, circle: Circle];
}

/** On purpose: a record of the past, or something that both can go on with. */
export const STAYS = 'stays';

export type Fates = { [Way in keyof Partings]: typeof STAYS | ((...parting: Partings[Way]) => void) };

const rows = new Map<string, Fates>();

/** One row of the table; `partings.test.ts` wants a case for each. */
export const whenParting = (common: string, fates: Fates): void => void rows.set(common, fates);

export const inCommon = (): string[] => [...rows.keys()];

export function part<Way extends keyof Partings>(way: Way, ...parting: Partings[Way]): void {
  for (const fates of rows.values()) {
    const fate: Fates[Way] = fates[way];
    if (fate !== STAYS) (fate as (...parting: Partings[Way]) => void)(...parting);
  }
}
