// Weddings of couples, one after the other: everybody hears of it, and at its end gold falls in the couple's room.
import type { ActiveWedding } from '@/shared/wire/social';
import { bonds, type Couple } from './bonds';
import type { Person, Room } from './records';
import { dropPocket } from './room-pockets';
import { pay } from './wallets';
import { type World, worldState } from './world';

const LASTS_MS = 12 * 60_000;
const SHARES = 40;
const COINS_PER_LEVEL = 1_000_000;

interface Wedding {
  couple: Couple;
  room: Room;
  host: Person;
  endsAt: number;
  /** Counts the weddings so far. */
  number: number;
}

/** Couples of whom one has an open room. */
function hosts(world: World): Pick<Wedding, 'couple' | 'room' | 'host'>[] {
  const rooms = [...world.rooms.values()].filter((room) => !room.isClosed && room.pin === null);
  return bonds(world).flatMap((couple) => {
    const room = rooms.find(({ ownerId }) => [couple.userIdA, couple.userIdB].includes(ownerId));
    const host = room && world.people.get(room.ownerId);
    return host ? [{ couple, room, host }] : [];
  });
}

/** Begins when somebody looks for the first time. */
const running = worldState((world) => ({ wedding: begin(world, 0) }));

function begin(world: World, number: number): Wedding | null {
  const couples = hosts(world);
  const next = couples[number % Math.max(1, couples.length)];
  if (!next) return null;
  const wedding = { ...next, number, endsAt: world.now() + LASTS_MS };
  world.clock.after(LASTS_MS, () => end(world, wedding));
  return wedding;
}

const goldOf = ({ couple }: Wedding) => couple.level * COINS_PER_LEVEL;

function end(world: World, wedding: Wedding): void {
  const { host, room, number } = wedding;
  running(world).wedding = begin(world, number + 1);
  if (room.isClosed) return;
  pay(world, host.id, 'goldCoins', goldOf(wedding), 'wedding_gift');
  dropPocket(world, room, host, goldOf(wedding), SHARES);
}

export function runningWeddings(world: World): ActiveWedding[] {
  const { wedding } = running(world);
  if (!wedding || wedding.room.isClosed) return [];
  const { couple, room, endsAt, number } = wedding;
  const nameOf = (id: string) => ({ userId: id, displayName: world.people.get(id)?.displayName ?? '' });
  return [
    {
      weddingId: `${couple.id}-${number}`,
      roomId: room.id,
      level: couple.level,
      couple: { userA: nameOf(couple.userIdA), userB: nameOf(couple.userIdB) },
      headlineBg: '/cdn/moments/wedding.webp',
      countdownSeconds: Math.max(1, Math.ceil((endsAt - world.now()) / 1000)),
      totalGold: goldOf(wedding),
    },
  ];
}
