// Intimacy between people, which grows with gifts, and the couples who get levels and rewards for it.
import { COUPLE_REWARDS, type CoupleReward } from '@/shared/couple-rewards';
import type { CpLink } from '@/shared/wire/room-administration';
import { expireRequests, settlePartings } from './bond-requests';
import { give } from './inventory';
import { bondEnded, notify } from './notifications';
import { STAYS, whenParting } from './partings';
import { findPerson } from './people';
import { stableId } from './random';
import type { Person } from './records';
import { showAnew } from './wardrobe';
import { type World, worldState } from './world';

export interface Couple extends CpLink {
  id: string;
  since: number;
  /** Experience that gifts brought beyond their price. */
  bonusXp: number;
}

const DAY_MS = 86_400_000;
const COINS_PER_XP = 100;
/** The experience needed for level 1, 2, 3 and so on. */
const LEVEL_XP = [0, 1_000, 3_000, 6_000, 10_000, 16_000, 25_000, 40_000, 65_000, 100_000];

/** Couples of the demo world. Those without a ring are shown with hearts. */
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

/** Gifts that give the demo accounts enough intimacy for any bond. */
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
const MAX_BETWEEN_FRIENDS = 240_000;

const couplesOfDemo = (world: World) =>
  COUPLES.flatMap(([one, other, level]) => {
    const [a, b] = [one, other].map((name) => findPerson(world, ({ username }) => username === name));
    return a && b ? [{ a, b, level }] : [];
  });

/** Coins spent on gifts, by "giver:receiver". Friends of the demo world begin with some. */
const given = worldState((world) => {
  const coins = new Map<string, number>();
  const random = world.random('given-to-friends');
  for (const { id, friends } of world.people.values())
    for (const friend of friends)
      coins.set(`${id}:${friend}`, Math.round(random.next() ** 4 * MAX_BETWEEN_FRIENDS));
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

export function xpBetween(world: World, one: string, other: string): number {
  const coins = coinsGiven(world, one, other) + coinsGiven(world, other, one);
  const bonusXp = partnerOf(world, one) === other ? (coupleOf(world, one)?.bonusXp ?? 0) : 0;
  return Math.floor(coins / COINS_PER_XP + bonusXp);
}

/** All couples. For close friends and kin see close-friends.ts. */
export const bonds = worldState((world) =>
  couplesOfDemo(world).map(
    ({ a, b, level }, index): Couple => ({
      id: stableId(`couple:${a.id}:${b.id}`),
      userIdA: a.id,
      userIdB: b.id,
      level,
      since: world.now() - (20 + index * 17) * DAY_MS,
      bonusXp: 0,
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

/** How far a couple is between its level and the next. At the highest level, the progress is complete. */
export function progressOf(xp: number) {
  const level = LEVEL_XP.filter((least) => least <= xp).length;
  const nextLevelXp = LEVEL_XP[level];
  if (nextLevelXp === undefined) return { level, progressXp: 0, nextLevelXp: xp };
  return { level, progressXp: xp - (LEVEL_XP[level - 1] ?? 0), nextLevelXp };
}

/** Gives both the rewards for all levels reached since level `before`. */
export function rewardCouple(
  world: World,
  { userIdA, userIdB, level }: Couple,
  before: number,
): CoupleReward[] {
  const reached = COUPLE_REWARDS.filter((one) => one.level > before && one.level <= level);
  for (const grant of reached.flatMap(({ gives = [] }) => gives))
    for (const userId of [userIdA, userIdB]) give(world, userId, { ...grant, source: 'reward' });
  return reached;
}

export function formCouple(world: World, userIdA: string, userIdB: string): Couple {
  const couple: Couple = {
    id: stableId(`couple:${userIdA}:${userIdB}:${world.now()}`),
    userIdA,
    userIdB,
    level: progressOf(xpBetween(world, userIdA, userIdB)).level,
    since: world.now(),
    bonusXp: 0,
    ringAssetId: null,
    ringAnimationId: null,
  };
  bonds(world).push(couple);
  for (const id of [userIdA, userIdB]) expireRequests(world, ({ kind }) => kind === 'couple', id);
  rewardCouple(world, couple, 0);
  return couple;
}

const intimacyFactorAt = (level: number) =>
  COUPLE_REWARDS.findLast((one) => one.intimacy && one.level <= level)?.intimacy ?? 1;

/** By couple: the experience gained since the world began. */
const gains = worldState(() => new Map<string, { xp: number; at: number }[]>());

export const xpGainedSince = (world: World, couple: Couple, since: number): number =>
  (gains(world).get(couple.id) ?? []).reduce((sum, { xp, at }) => (at >= since ? sum + xp : sum), 0);

/** Counts a gift between two people, and raises their level if they are a couple. */
export function growCloser(world: World, giver: Person, receiver: Person, coins: number): void {
  if (coins <= 0 || giver === receiver) return;
  const key = `${giver.id}:${receiver.id}`;
  given(world).set(key, coinsGiven(world, giver.id, receiver.id) + coins);
  const couple = coupleOf(world, giver.id);
  if (!couple || partnerOf(world, giver.id) !== receiver.id) return;
  const xp = (coins * intimacyFactorAt(couple.level)) / COINS_PER_XP;
  couple.bonusXp += xp - coins / COINS_PER_XP;
  gains(world).set(couple.id, [...(gains(world).get(couple.id) ?? []), { xp, at: world.now() }]);
  const { level: before } = couple;
  const { level } = progressOf(xpBetween(world, giver.id, receiver.id));
  if (level <= before) return;
  couple.level = level;
  const unlocked = rewardCouple(world, couple, before).map(({ title }) => title);
  for (const { id } of [giver, receiver]) {
    world.pushToUser(id, { type: 'CP_LEVEL_UP', payload: { level, bondId: couple.id } });
    notify(world, id, {
      category: 'reward',
      title: `CP Lv.${level}`,
      body: `Unlocked: ${unlocked.join(', ')}.`,
      deepLink: 'tavrio://profile/cp',
    });
  }
}

/** Ends a couple and resets its intimacy. Only the partner who did not end it gets a notification. */
export function endCouple(world: World, couple: Couple, by: Person, isAccountDeleted = false): void {
  const all = bonds(world);
  all.splice(all.indexOf(couple), 1);
  const { userIdA, userIdB } = couple;
  given(world).delete(`${userIdA}:${userIdB}`);
  given(world).delete(`${userIdB}:${userIdA}`);
  // An open request to part has a card in the chat. With the request's id, the event marks that card as accepted.
  const asked = settlePartings(world, userIdA, userIdB);
  for (const { id: bondId } of asked.length > 0 ? asked : [couple])
    for (const id of [userIdA, userIdB])
      world.pushToUser(id, { type: 'CP_BOND_BROKEN', payload: { bondId } });
  showAnew(world, [userIdA, userIdB]);
  const partner = userIdA === by.id ? userIdB : userIdA;
  notify(
    world,
    partner,
    bondEnded('Your CP', isAccountDeleted ? undefined : by),
    isAccountDeleted ? undefined : by,
  );
}

whenParting('a couple', {
  // A couple survives a block or a ban. Parting from somebody who can't be asked is free: see `canAnswer`.
  blocked: STAYS,
  putOut: STAYS,
  banned: STAYS,
  deleted(world, person) {
    const couple = coupleOf(world, person.id);
    if (couple) endCouple(world, couple, person, true);
  },
  ended: STAYS,
});
