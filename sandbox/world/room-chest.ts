// The room's treasure chest: ten a day, each after a time in which enough people sat.
import type { HunterRecord } from '@/shared/wire/room-activity';
import type { Person, Room } from './records';
import { dateKey } from './room-gifts';
import { onRoom } from './room-happenings';
import { seatedIds } from './room-seats';
import { pay } from './wallets';
import { type World, worldState } from './world';

const FEWEST_SEATED = 5;
/** Minutes of each chest of the day, and the gold that those who sit share. */
const LADDER = [
  [3, 500],
  [5, 800],
  [8, 1_200],
  [10, 1_600],
  [15, 2_500],
  [20, 3_500],
  [25, 4_500],
  [30, 6_000],
  [40, 8_000],
  [60, 12_000],
] as const;
const OWNER_BONUS = 2;

interface Chest {
  day: string;
  slotIndex: number;
  remainingMs: number;
  endsAt: number | null;
  cancelTimer(): void;
  earnings: Map<string, number>;
}

const chests = worldState(() => new Map<string, Chest>());

function chestOf(world: World, room: Room): Chest {
  const day = dateKey(world.now());
  let chest = chests(world).get(room.id);
  if (chest?.day !== day) {
    chest?.cancelTimer();
    const remainingMs = LADDER[0][0] * 60_000;
    chest = { day, slotIndex: 0, remainingMs, endsAt: null, cancelTimer() {}, earnings: new Map() };
    chests(world).set(room.id, chest);
  }
  return chest;
}

export function chestFor(world: World, room: Room, user: Person | null): HunterRecord {
  follow(world, room);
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

/** The clock runs only where enough people sit and somebody real looks on. */
function follow(world: World, room: Room): boolean {
  const chest = chestOf(world, room);
  const mayRun =
    chest.slotIndex < LADDER.length &&
    seatedIds(room).length >= FEWEST_SEATED &&
    world.connections.inRoom(room.id).length > 0;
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

function publish(world: World, room: Room) {
  if (world.connections.inRoom(room.id).length === 0) return;
  world.broadcast(room.id, 'HUNTER_STATE', recordOf(world, room, null), { numbered: false });
}

function open(world: World, room: Room, chest: Chest) {
  if (chests(world).get(room.id) !== chest) return;
  const seated = seatedIds(room);
  const gold = LADDER[chest.slotIndex]![1];
  const share = Math.floor(gold / Math.max(1, seated.length));
  for (const userId of room.occupants) {
    const isOwner = room.ownerId === userId;
    const reward = seated.includes(userId) ? share * (isOwner ? OWNER_BONUS : 1) : 0;
    if (reward) {
      pay(world, userId, 'goldCoins', reward, 'room_chest');
      chest.earnings.set(userId, (chest.earnings.get(userId) ?? 0) + reward);
    }
    world.pushInRoom(room.id, userId, {
      type: 'HUNTER_OPENED',
      payload: { roomId: room.id, reward, isOwner },
    });
  }
  chest.slotIndex += 1;
  chest.endsAt = null;
  chest.remainingMs = (LADDER[chest.slotIndex]?.[0] ?? 0) * 60_000;
  follow(world, room);
  publish(world, room);
}

onRoom('seated', (world, room) => {
  follow(world, room);
  publish(world, room);
});
onRoom('entered', (world, room) => {
  if (follow(world, room)) publish(world, room);
});
