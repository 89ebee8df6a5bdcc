// Counts gifts for the room in which they are sent. Call `countGift` for each;
// `onRoom('gifted', …)` listens to them.
import { adminSlotsFor, nextThresholdFor } from '@/shared/room-levels';
import { keptId, rankedKept } from './anonymity';
import { notify } from './notifications';
import { STAYS, whenParting } from './partings';
import type { Person, Room } from './records';
import { type Gift, tell } from './room-happenings';
import { popularityText, roomLevel } from './rooms';
import { pay, tellBalance } from './wallets';
import { type World, worldState } from './world';

const DAY_MS = 86_400_000;
/** The share of each gift that is saved in the room's lamp for its owner. */
const LAMP_SHARE = 0.05;

interface Spending {
  userId: string;
  coins: number;
  at: number;
  /** The id under which others see the sender, from `keptId`. */
  shownId?: string;
}

const LONG_AGO_MS = 40 * DAY_MS;

/** What was spent in each room. Rooms of the demo world begin with gifts of today and of long ago. */
const ledgers = worldState((world) => {
  const startedAt = world.now();
  const random = world.random('gifts');
  const spendings = new Map<string, Spending[]>();
  for (const room of world.rooms.values()) {
    // People who entered after the world began have given nothing yet.
    const regulars = [...room.occupants].filter((id) => !room.lastEnteredAt.has(id));
    const givers = random.shuffled([...regulars, ...room.subscribers]).slice(0, 12);
    const shares = givers.map((_, index) => 1 / (index + 1.6));
    const whole = shares.reduce((sum, share) => sum + share, 0);
    const spent = (all: string[], sum: number, at: number) =>
      all.map((userId, index) => ({
        userId,
        coins: Math.round((sum * shares[index]!) / whole / 10) * 10,
        at,
      }));
    const earlier = Math.max(0, room.lifetimeGiftedValue - room.usualGifts);
    spendings.set(room.id, [
      ...spent(givers, room.usualGifts, startedAt - 1),
      ...spent([...givers].reverse(), earlier, startedAt - LONG_AGO_MS),
    ]);
  }
  return { startedAt, spendings };
});

/** By room id: the gold in its lamp. */
const lamps = worldState((world) => {
  const random = world.random('lamps');
  return new Map([...world.rooms.keys()].map((roomId) => [roomId, random.int(0, 60) * 50]));
});

export const lampOf = (world: World, room: Room) => Math.floor(lamps(world).get(room.id) ?? 0);

export function setLamp(world: World, room: Room, balance: number): void {
  lamps(world).set(room.id, balance);
  world.broadcast(
    room.id,
    'ROOM_LAMP_UPDATED',
    { roomId: room.id, balance: Math.floor(balance) },
    { numbered: false },
  );
}

/** Gives the gold in the lamp to the room's owner. */
export function redeemLamp(world: World, room: Room): number {
  const gold = lampOf(world, room);
  if (gold === 0) return 0;
  setLamp(world, room, 0);
  pay(world, room.ownerId, 'goldCoins', gold, 'lamp_redeemed');
  return gold;
}

/** Pays the lamp out when its owner loses the room, because the gold was earned. */
export function emptyLamp(world: World, room: Room): void {
  const gold = redeemLamp(world, room);
  if (gold === 0) return;
  tellBalance(world, room.ownerId);
  notify(world, room.ownerId, {
    category: 'reward',
    title: `The lamp of ${room.name}`,
    body: `The ${gold.toLocaleString('en-IN')} Gold in it are in your wallet.`,
    deepLink: 'tavrio://wallet',
  });
}

whenParting('the lamp of a room', {
  blocked: STAYS,
  putOut: STAYS,
  banned: STAYS,
  deleted: STAYS,
  ended(world, circle) {
    if ('room' in circle) emptyLamp(world, circle.room);
  },
});

function sumsOf(world: World, room: Room, since: number, keyOf: (spending: Spending) => string) {
  const sums = new Map<string, number>();
  for (const spending of ledgers(world).spendings.get(room.id) ?? []) {
    const key = keyOf(spending);
    if (spending.at >= since) sums.set(key, (sums.get(key) ?? 0) + spending.coins);
  }
  return [...sums].sort((a, b) => b[1] - a[1]);
}

/** What each user gave in a room since a time, the highest sum first. */
const giversOf = (world: World, room: Room, since: number): { userId: string; coins: number }[] =>
  sumsOf(world, room, since, ({ userId }) => userId).map(([userId, coins]) => ({ userId, coins }));

/** Like `giversOf`, but with separate sums for gifts sent anonymously, so that nobody learns who sent them. */
export const keptGivers = (world: World, room: Room, since: number): { userId: string; coins: number }[] =>
  sumsOf(world, room, since, ({ userId, shownId }) => shownId ?? userId).map(([userId, coins]) => ({
    userId,
    coins,
  }));

/** The givers as the viewer may see them. All gifts of the viewer are one sum, even if some were anonymous. */
export const shownGivers = (
  world: World,
  room: Room,
  since: number,
  viewer?: Person,
): { person: Person; coins: number }[] =>
  sumsOf(world, room, since, ({ userId, shownId }) =>
    userId === viewer?.id ? userId : (shownId ?? userId),
  ).flatMap(([id, coins]) => {
    const person = rankedKept(world, id, viewer);
    return person ? { person, coins } : [];
  });

export const giftedSince = (world: World, room: Room, since: number) =>
  giversOf(world, room, since).reduce((sum, { coins }) => sum + coins, 0);

/** Gifts since a time, without those that the demo's rooms began with. */
export const newGiftsSince = (world: World, room: Room, since: number) =>
  giftedSince(world, room, Math.max(since, ledgers(world).startedAt));

export function countGift(world: World, room: Room, gift: Gift): void {
  const { coins, sender } = gift;
  const { spendings } = ledgers(world);
  const spending = { userId: sender.id, shownId: keptId(sender), coins, at: world.now() };
  spendings.set(room.id, [...(spendings.get(room.id) ?? []), spending]);
  room.popularity += Math.ceil(coins / 100);
  room.lifetimeGiftedValue += coins;
  const before = room.level;
  room.level = Math.max(before, roomLevel(room.lifetimeGiftedValue));
  const stats = {
    roomId: room.id,
    lifetimeGiftedValue: room.lifetimeGiftedValue,
    nextThreshold: nextThresholdFor(room.level),
    adminSlots: adminSlotsFor(room.level),
  };
  if (room.level > before)
    world.broadcast(room.id, 'ROOM_LEVEL_UP', {
      ...stats,
      previousLevel: before,
      newLevel: room.level,
      unlockedWallpaper: stats.nextThreshold === null,
    });
  else world.broadcast(room.id, 'ROOM_STATS', { ...stats, level: room.level });
  world.broadcast(room.id, 'ROOM_POPULARITY', {
    score: room.popularity,
    display: popularityText(room.popularity),
  });
  setLamp(world, room, (lamps(world).get(room.id) ?? 0) + coins * LAMP_SHARE);
  tell('gifted', world, room, gift);
}
