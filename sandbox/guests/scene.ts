// A room with a real person in it, as its simulated guests see it.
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
  /** When each habit is due again. */
  dueAt: Map<string, number>;
  /** What is being talked about: who takes which part, and the next line. */
  talk: { cast: Record<string, Person>; lines: Talk['lines']; next: number } | null;
  /** Talks that were heard lately; none comes twice soon. */
  heard: Talk[];
  speakerId: string | null;
  /** How many people the room settles at: as many as were there at first. */
  usualCrowd: number;
  /** Runs later, if the scene still goes on then. */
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

export const listenersOf = (scene: Scene) =>
  guestsOf(scene).filter((person) => !isSeated(scene.room, person));

export const speakersOf = (scene: Scene) => guestsOf(scene).filter((person) => isSeated(scene.room, person));

export const freeSeats = (room: Room) =>
  room.seats.filter(
    ({ seatIndex, userId, isLocked }) =>
      !userId && !isLocked && seatIndex !== OWNER_SEAT && seatIndex !== SUPER_SEAT,
  );

export const firstName = (person: Person) => shownTo(person).displayName.split(' ')[0]!;
