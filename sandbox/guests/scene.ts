// A room with a real person in it, and what its simulated guests need to know.
import { shownTo } from '../world/anonymity';
import type { Random } from '../world/random';
import { realPeople } from '../world/real-people';
import type { Person, Room } from '../world/records';
import { OWNER_SEAT, SUPER_SEAT } from '../world/room-seats';
import type { World } from '../world/world';
import type { Talk } from './talk';

export interface Scene {
  world: World;
  room: Room;
  random: Random;
  /** By habit: when it runs next. */
  dueAt: Map<string, number>;
  /** The running conversation: who plays which part, and the index of the next line. */
  talk: { cast: Record<string, Person>; lines: Talk['lines']; next: number } | null;
  /** Recent conversations, which are not repeated soon. */
  recentTalks: Talk[];
  /** The guest who is shown as speaking. */
  speakerId: string | null;
  /** How many people were in the room at the beginning, but at least 8. */
  usualCrowd: number;
  /** Runs after a time, unless the scene has ended by then. */
  later(ms: number, run: () => void): void;
}

export function guestsOf({ world, room }: Scene): Person[] {
  const real = realPeople(world);
  return [...room.occupants].flatMap((userId) => {
    const person = real.has(userId) ? undefined : world.people.get(userId);
    return person ? [person] : [];
  });
}

const isSeated = (room: Room, person: Person) => room.seats.some(({ userId }) => userId === person.id);

export const unseatedGuestsOf = (scene: Scene) =>
  guestsOf(scene).filter((person) => !isSeated(scene.room, person));

export const seatedGuestsOf = (scene: Scene) =>
  guestsOf(scene).filter((person) => isSeated(scene.room, person));

export const freeSeats = (room: Room) =>
  room.seats.filter(
    ({ seatIndex, userId, isLocked }) =>
      !userId && !isLocked && seatIndex !== OWNER_SEAT && seatIndex !== SUPER_SEAT,
  );

export const firstName = (person: Person) => shownTo(person).displayName.split(' ')[0]!;
