// Measures how long people sit on seats. Whole minutes are reported when somebody reads
// them, or when a seat changes.
import type { Person, Room } from './records';
import { onRoom } from './room-happenings';
import { type World, worldState } from './world';

const MINUTE_MS = 60_000;

interface Sitting {
  roomId: string;
  isHost: boolean;
  since: number;
}

const sittings = worldState(() => new Map<string, Sitting>());

type Listener = (world: World, person: Person, minutes: number, isHost: boolean) => void;
const listeners: Listener[] = [];

export function onMicTime(run: Listener): void {
  listeners.push(run);
}

/** Reports the whole minutes since this user's time was last counted. */
export function countMicTime(world: World, userId: string): void {
  const seat = sittings(world).get(userId);
  const person = world.people.get(userId);
  if (!seat || !person) return;
  const minutes = Math.floor((world.now() - seat.since) / MINUTE_MS);
  if (minutes < 1) return;
  seat.since += minutes * MINUTE_MS;
  for (const run of listeners) run(world, person, minutes, seat.isHost);
}

onRoom('seated', (world: World, room: Room) => {
  const seated = sittings(world);
  const sitting = new Set(room.seats.flatMap(({ userId }) => userId ?? []));
  for (const [userId, { roomId }] of seated)
    if (roomId === room.id && !sitting.has(userId)) {
      countMicTime(world, userId);
      seated.delete(userId);
    }
  for (const userId of sitting) {
    if (seated.get(userId)?.roomId === room.id) continue;
    countMicTime(world, userId);
    seated.set(userId, { roomId: room.id, isHost: room.ownerId === userId, since: world.now() });
  }
});
