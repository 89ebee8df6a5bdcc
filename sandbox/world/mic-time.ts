// Measures how long people have a seat. Listeners of `onMicTime` get the minutes when the user leaves the seat. Call
// `countMicTime` before you read a total, so that it includes the minutes until now.
import type { Person, Room } from './records';
import { onRoom } from './room-happenings';
import { type World, worldState } from './world';

const MINUTE_MS = 60_000;

interface Sitting {
  roomId: string;
  /** True in their own room. */
  isHost: boolean;
  /** The time up to which their minutes have been reported. */
  since: number;
}

const sittings = worldState(() => new Map<string, Sitting>());

type Listener = (world: World, person: Person, minutes: number, isHost: boolean) => void;
const listeners: Listener[] = [];

export function onMicTime(run: Listener): void {
  listeners.push(run);
}

/** Tells the listeners the whole minutes since this user's time was last counted. */
export function countMicTime(world: World, userId: string): void {
  const sitting = sittings(world).get(userId);
  const person = world.people.get(userId);
  if (!sitting || !person) return;
  const minutes = Math.floor((world.now() - sitting.since) / MINUTE_MS);
  if (minutes < 1) return;
  sitting.since += minutes * MINUTE_MS;
  for (const run of listeners) run(world, person, minutes, sitting.isHost);
}

onRoom('seated', (world: World, room: Room) => {
  const counted = sittings(world);
  const seatedNow = new Set(room.seats.flatMap(({ userId }) => userId ?? []));
  for (const [userId, { roomId }] of counted)
    if (roomId === room.id && !seatedNow.has(userId)) {
      countMicTime(world, userId);
      counted.delete(userId);
    }
  for (const userId of seatedNow) {
    if (counted.get(userId)?.roomId === room.id) continue;
    countMicTime(world, userId);
    counted.set(userId, { roomId: room.id, isHost: room.ownerId === userId, since: world.now() });
  }
});
