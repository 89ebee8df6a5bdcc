// How close people are: what they have given each other, and the couples who live on it.
import type { CpLink } from '@/shared/wire/room-administration';
import { findPerson } from './people';
import { stableId } from './random';
import type { Person } from './records';
import { showAnew } from './wardrobe';
import { type World, worldState } from './world';

export interface Couple extends CpLink {
  id: string;
  since: number;
}

const DAY_MS = 86_400_000;
export const COINS_PER_XP = 100;
/** From this much on a couple has reached level 1, 2, 3 and so on. */
const LEVEL_XP = [0, 1_000, 3_000, 6_000, 10_000, 16_000, 25_000, 40_000, 65_000, 100_000];

/** Without a ring of its own a couple is joined by hearts. */
const COUPLES: [one: string, other: string, level: number][] = [
  ['ananya_b', 'arjun.reddy', 4],
  ['gurleen', 'harpreet', 3],
  ['layla', 'omar', 5],
  ['parth', 'mitali', 2],
  ['zoya', 'yusuf', 3],
  ['swati', 'sameer', 2],
  ['simran', 'akash_g', 5],
  ['hina', 'bilal', 4],
  ['sarita', 'bishal', 1],
  ['dilini', 'nuwan', 3],
  ['radhika', 'karthik_r', 2],
  ['tanvi', 'naveen', 4],
  ['pooja_v', 'aditya', 5],
  ['lalita', 'manoj.y', 1],
  ['noura', 'faisal', 3],
];

/** Enough to ask each other for any bond. */
const CLOSE: [giver: string, receiver: string, coins: number][] = [
  ['asha', 'ravi', 182_000],
  ['ravi', 'asha', 104_500],
  ['asha', 'ananya_b', 140_000],
  ['asha', 'kavya', 126_000],
  ['asha', 'gurleen', 210_000],
  ['asha', 'arjun.reddy', 58_000],
  ['ananya_b', 'gurleen', 71_000],
  ['ananya_b', 'kavya', 133_000],
  ['ananya_b', 'sanjay.m', 46_000],
  ['ravi', 'sanjay.m', 39_000],
];
const MOST_BETWEEN_FRIENDS = 240_000;

const couplesOfDemo = (world: World) =>
  COUPLES.flatMap(([one, other, level]) => {
    const [a, b] = [one, other].map((name) => findPerson(world, ({ username }) => username === name));
    return a && b ? [{ a, b, level }] : [];
  });

/** Coins by "giver:receiver". Friends of the demo world have given each other something before. */
const given = worldState((world) => {
  const coins = new Map<string, number>();
  const random = world.random('given-to-friends');
  for (const { id, friends } of world.people.values())
    for (const friend of friends)
      coins.set(`${id}:${friend}`, Math.round(random.next() ** 4 * MOST_BETWEEN_FRIENDS));
  for (const { a, b, level } of couplesOfDemo(world)) {
    const half = ((LEVEL_XP[level - 1] ?? 0) * COINS_PER_XP) / 2 + 30_000;
    coins.set(`${a.id}:${b.id}`, half).set(`${b.id}:${a.id}`, half);
  }
  for (const [giver, receiver, amount] of CLOSE) {
    const [a, b] = [giver, receiver].map((name) => findPerson(world, ({ username }) => username === name));
    if (a && b) coins.set(`${a.id}:${b.id}`, amount);
  }
  return coins;
});

export const coinsGiven = (world: World, giverId: string, receiverId: string): number =>
  given(world).get(`${giverId}:${receiverId}`) ?? 0;

export const xpBetween = (world: World, one: string, other: string): number =>
  Math.floor((coinsGiven(world, one, other) + coinsGiven(world, other, one)) / COINS_PER_XP);

export const bonds = worldState((world) =>
  couplesOfDemo(world).map(
    ({ a, b, level }, index): Couple => ({
      id: stableId(`couple:${a.id}:${b.id}`),
      userIdA: a.id,
      userIdB: b.id,
      level,
      since: world.now() - (20 + index * 17) * DAY_MS,
      ringAssetId: null,
      ringAnimationId: null,
    }),
  ),
);

export const coupleOf = (world: World, userId: string): Couple | undefined =>
  bonds(world).find(({ userIdA, userIdB }) => userIdA === userId || userIdB === userId);

export function partnerOf(world: World, userId: string): string | null {
  const couple = coupleOf(world, userId);
  if (!couple) return null;
  return couple.userIdA === userId ? couple.userIdB : couple.userIdA;
}

/** Where a couple stands between its level and the next. */
export function progressOf(xp: number) {
  const level = LEVEL_XP.filter((least) => least <= xp).length;
  return { level, progressXp: xp - (LEVEL_XP[level - 1] ?? 0), nextLevelXp: LEVEL_XP[level] ?? null };
}

/** Counts a gift between two. A couple rises with it. */
export function growCloser(world: World, giver: Person, receiver: Person, coins: number): void {
  if (coins <= 0 || giver === receiver) return;
  const key = `${giver.id}:${receiver.id}`;
  given(world).set(key, coinsGiven(world, giver.id, receiver.id) + coins);
  const couple = coupleOf(world, giver.id);
  if (!couple || partnerOf(world, giver.id) !== receiver.id) return;
  const { level } = progressOf(xpBetween(world, giver.id, receiver.id));
  if (level <= couple.level) return;
  couple.level = level;
  for (const { id } of [giver, receiver])
    world.pushToUser(id, { type: 'CP_LEVEL_UP', payload: { level, bondId: couple.id } });
}

/** Two who part begin from nothing. */
export function endCouple(world: World, couple: Couple): void {
  const all = bonds(world);
  all.splice(all.indexOf(couple), 1);
  const { id: bondId, userIdA, userIdB } = couple;
  given(world).delete(`${userIdA}:${userIdB}`);
  given(world).delete(`${userIdB}:${userIdA}`);
  for (const id of [userIdA, userIdB]) world.pushToUser(id, { type: 'CP_BOND_BROKEN', payload: { bondId } });
  showAnew(world, [userIdA, userIdB]);
}
