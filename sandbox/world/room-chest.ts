// The room's treasure chests. Up to ten open each day, one after the other, while enough people have a seat.
import type { HunterOpenedEvent, HunterRecord } from '@/shared/wire/room-activity';
import { dateKey } from './calendar';
import { phoneOf } from './devices';
import { realPeople } from './real-people';
import type { Person, Room } from './records';
import { onRoom } from './room-happenings';
import { seatedIds } from './room-seats';
import { pay, tellBalance } from './wallets';
import { type World, worldState } from './world';

const FEWEST_SEATED = 5;
/** Minutes until each chest of the day opens. */
const LADDER = [5, 10, 15, 20, 30, 40, 50, 60, 90, 120];
const FOR_OWNER = 25_000;
const FOR_SEATED = [2_000, 5_000] as const;
/** How many accounts can win on the same phone in a day. */
const MAX_ON_PHONE = 3;

interface Chest {
  day: string;
  /** How many chests have opened today. */
  slotIndex: number;
  remainingMs: number;
  /** Null while the timer is stopped. */
  endsAt: number | null;
  cancelTimer(): void;
  earnings: Map<string, number>;
}

const chests = worldState(() => new Map<string, Chest>());
/** By phone and day: the accounts that won. */
const winners = worldState(() => new Map<string, Set<string>>());

function chestOf(world: World, room: Room): Chest {
  const day = dateKey(world.now());
  let chest = chests(world).get(room.id);
  if (chest?.day !== day) {
    chest?.cancelTimer();
    const remainingMs = LADDER[0]! * 60_000;
    chest = { day, slotIndex: 0, remainingMs, endsAt: null, cancelTimer() {}, earnings: new Map() };
    chests(world).set(room.id, chest);
  }
  return chest;
}

export function chestFor(world: World, room: Room, user: Person | null): HunterRecord {
  updateTimer(world, room);
  return recordOf(world, room, user);
}

function recordOf(world: World, room: Room, user: Person | null): HunterRecord {
  const chest = chestOf(world, room);
  const now = world.now();
  return {
    roomId: room.id,
    enabled: true,
    running: chest.endsAt !== null,
    endsAt: chest.endsAt,
    serverTime: now,
    remainingMs: chest.endsAt === null ? chest.remainingMs : Math.max(0, chest.endsAt - now),
    slotIndex: chest.slotIndex,
    seatedCount: seatedIds(room).length,
    minSeated: FEWEST_SEATED,
    ...(user && { todayEarnings: chest.earnings.get(user.id) ?? 0 }),
  };
}

/**
 * Starts or stops the timer; true if that changed. It runs while enough people sit and a real person is in the room.
 * A short loss of that person's connection doesn't stop it.
 */
function updateTimer(world: World, room: Room): boolean {
  const chest = chestOf(world, room);
  const real = realPeople(world);
  const mayRun =
    chest.slotIndex < LADDER.length &&
    seatedIds(room).length >= FEWEST_SEATED &&
    [...room.occupants].some((userId) => real.has(userId));
  if (mayRun === (chest.endsAt !== null)) return false;
  chest.cancelTimer();
  if (mayRun) {
    chest.endsAt = world.now() + chest.remainingMs;
    chest.cancelTimer = world.clock.after(chest.remainingMs, () => open(world, room, chest));
  } else {
    chest.remainingMs = Math.max(1_000, (chest.endsAt ?? 0) - world.now());
    chest.endsAt = null;
  }
  return true;
}

/** Sends each user in the room the state of the chest, with what they have won today. */
function publish(world: World, room: Room) {
  for (const userId of new Set(world.connections.inRoom(room.id).map((connection) => connection.userId))) {
    const payload = { ...recordOf(world, room, world.people.get(userId) ?? null) };
    world.pushInRoom(room.id, userId, { type: 'HUNTER_STATE', payload });
  }
}

/** Counts the account among the day's winners on its phone, or returns false if there are too many. */
function mayWin(world: World, userId: string, day: string): boolean {
  const phone = phoneOf(world, userId);
  if (!phone) return true;
  const key = `${phone}:${day}`;
  const before = winners(world).get(key) ?? new Set();
  if (!before.has(userId) && before.size >= MAX_ON_PHONE) return false;
  winners(world).set(key, before.add(userId));
  return true;
}

function prizeFor(world: World, room: Room, chest: Chest, userId: string): HunterOpenedEvent {
  const isOwner = room.ownerId === userId;
  const outcome = { roomId: room.id, reward: 0, isOwner };
  if (!isOwner && !seatedIds(room).includes(userId)) return outcome;
  if (!mayWin(world, userId, chest.day)) return { ...outcome, withheldReason: 'device_limit' };
  const chance = world.random(`chest:${room.id}:${chest.day}:${chest.slotIndex}:${userId}`);
  const reward = isOwner ? FOR_OWNER : chance.int(...FOR_SEATED);
  pay(world, userId, 'goldCoins', reward, 'room_chest');
  tellBalance(world, userId);
  chest.earnings.set(userId, (chest.earnings.get(userId) ?? 0) + reward);
  return { ...outcome, reward };
}

function open(world: World, room: Room, chest: Chest) {
  if (chests(world).get(room.id) !== chest) return;
  // The owner wins even from outside the room.
  for (const userId of new Set([room.ownerId, ...room.occupants])) {
    const payload = { ...prizeFor(world, room, chest, userId) };
    world.pushInRoom(room.id, userId, { type: 'HUNTER_OPENED', payload });
  }
  chest.slotIndex += 1;
  chest.endsAt = null;
  chest.remainingMs = (LADDER[chest.slotIndex] ?? 0) * 60_000;
  updateTimer(world, room);
  publish(world, room);
}

onRoom('seated', (world, room) => {
  updateTimer(world, room);
  publish(world, room);
});
onRoom('entered', (world, room) => {
  if (updateTimer(world, room)) publish(world, room);
});
onRoom('left', (world, room) => void updateTimer(world, room));
