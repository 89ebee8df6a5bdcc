// Counts the minutes that people spend in rooms each day, and what they do there.
import type { AdminUserActivity, RoomMinutes } from '@/shared/wire/admin';
import { dateKey } from './calendar';
import { countMicTime, onMicTime } from './mic-time';
import type { Person } from './records';
import { onRoom } from './room-happenings';
import { type World, worldState } from './world';

const MINUTE_MS = 60_000;
const DAY_MS = 86_400_000;

type Day = NonNullable<AdminUserActivity['today']>;
type Counted = 'roomMinutes' | 'micMinutes' | 'hostMinutes' | 'chatMessages' | 'paidGifts' | 'tableGames';

/** By user and day. */
const days = worldState(() => new Map<string, Day>());
/** By user in a room: when their time there was last counted. */
const inside = worldState(() => new Map<string, number>());

/** Gives the people of the demo world plausible minutes for the days before it began. */
function inventMinutes(world: World, person: Person, date: string): Required<RoomMinutes> {
  const random = world.random(`presence:${person.id}:${date}`);
  // A date before the account was created counts as absent, and so do about three in ten others.
  // Zero room minutes then make the other two zero as well.
  const isOut = Date.parse(date) < person.createdAt || random.next() < 0.3;
  const roomMinutes = isOut ? 0 : random.int(8, 260);
  // Host minutes stay within mic minutes, and those within room minutes: 100 in the room with two
  // draws of 0.5 give 40 on the mic and 10 as host.
  const micMinutes = Math.round(roomMinutes * random.next() * 0.8);
  return { roomMinutes, micMinutes, hostMinutes: Math.round(micMinutes * random.next() * 0.5) };
}

/**
 * Creates the day on first request and keeps it, so invented minutes are drawn once. Dates are
 * compared as strings, which needs keys that sort in time order.
 */
function dayOf(world: World, person: Person, at: number): Day {
  const date = dateKey(at);
  const key = `${person.id} ${date}`;
  let day = days(world).get(key);
  if (!day) {
    const isCounted = date >= dateKey(world.beganAt);
    const minutes = isCounted
      ? { roomMinutes: 0, micMinutes: 0, hostMinutes: 0 }
      : inventMinutes(world, person, date);
    day = { date, ...minutes, chatMessages: 0, paidGifts: 0, tableGames: 0 };
    days(world).set(key, day);
  }
  return day;
}

function add(world: World, person: Person | undefined, what: Counted, count = 1): void {
  if (!person) return;
  const day = dayOf(world, person, world.now());
  day[what] = (day[what] ?? 0) + count;
}

/**
 * Moves the time since the last count to today and sets the mark forward, so nothing counts twice:
 * entering at 10:00, counting at 10:30 and leaving at 10:45 adds 30, then 15.
 */
function countRoomTime(world: World, userId: string): void {
  const since = inside(world).get(userId);
  if (since === undefined) return;
  add(world, world.people.get(userId), 'roomMinutes', (world.now() - since) / MINUTE_MS);
  inside(world).set(userId, world.now());
}

onRoom('entered', (world, _room, user) => inside(world).set(user.id, world.now()));
onRoom('left', (world, _room, userId) => {
  // The count reads the mark that the next line deletes.
  countRoomTime(world, userId);
  inside(world).delete(userId);
});
onRoom('said', (world, _room, user) => add(world, user, 'chatMessages'));
onRoom('gifted', (world, _room, { sender }) => add(world, sender, 'paidGifts'));
onRoom('played', (world, _room, user) => add(world, user, 'tableGames'));
onMicTime((world, person, minutes, isHost) => {
  add(world, person, 'micMinutes', minutes);
  if (isHost) add(world, person, 'hostMinutes', minutes);
});

/** Today first. */
export function daysOf(world: World, person: Person, count: number): Day[] {
  // Adds time still running, so that today's figures are current for people who are in a room or
  // on the mic now.
  countMicTime(world, person.id);
  countRoomTime(world, person.id);
  return Array.from({ length: count }, (_, back) => dayOf(world, person, world.now() - back * DAY_MS));
}
