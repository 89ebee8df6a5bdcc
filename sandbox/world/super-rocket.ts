// The rocket that the gifts of all rooms fuel. A milestone that was reached lets everybody catch a rain of bags once.
import type { SuperRocketStatus } from '@/shared/wire/room-activity';
import { refuse } from '../http/refusal';
import { shownTo } from './anonymity';
import type { Person } from './records';
import { dateKey, dayStart, giftedSince, giversOf } from './room-gifts';
import { pay } from './wallets';
import { type World, worldState } from './world';

const MILESTONES = [60, 102, 120, 144, 168, 660, 840, 1_020, 1_440, 1_680].map((millions) => millions * 1e6);
/** What the rest of the platform has given today, in a world of fifty rooms. */
const OTHER_ROOMS_FUEL = 108_400_000;
const RAIN_MS = 40_000;
const BAGS = 28;

interface Rain {
  milestone: number;
  endsAt: number;
  claimed: Set<number>;
}

/** By "day:user". */
const drops = worldState(() => new Map<string, Rain[]>());

const dropsOf = (world: World, user: Person) => drops(world).get(`${dateKey(world.now())}:${user.id}`) ?? [];

export function superRocketFor(world: World, user: Person): SuperRocketStatus {
  const since = dayStart(world.now());
  const givers = new Map<string, number>();
  for (const room of world.rooms.values())
    for (const { userId, coins } of giversOf(world, room, since))
      givers.set(userId, (givers.get(userId) ?? 0) + coins);
  const ranked = [...givers].sort((a, b) => b[1] - a[1]);
  const people = ranked.slice(0, 50).flatMap(([userId, coins], index) => {
    const person = world.people.get(userId);
    return person ? [{ person: shownTo(person, user), coins, rank: index + 1 }] : [];
  });
  const rooms = [...world.rooms.values()]
    .map((room) => ({ room, coins: giftedSince(world, room, since) }))
    .sort((a, b) => b.coins - a.coins)
    .slice(0, 50);
  const fuel = OTHER_ROOMS_FUEL + rooms.reduce((sum, { coins }) => sum + coins, 0);
  const ownPlace = ranked.findIndex(([userId]) => userId === user.id);
  return {
    dateKey: dateKey(world.now()),
    fuel,
    completedMilestones: MILESTONES.filter((milestone) => milestone <= fuel),
    userClaimedMilestones: dropsOf(world, user).map(({ milestone }) => milestone),
    recentContributors: people.slice(0, 3).map(({ person, coins }) => ({
      userId: person.id,
      userName: person.displayName,
      avatarUrl: person.avatarUrl,
      avatarFrame: person.avatarFrame,
      amount: coins,
    })),
    myStatus: {
      rank: ownPlace < 0 ? '-' : ownPlace + 1,
      fuel: givers.get(user.id) ?? 0,
      name: user.displayName,
      avatar: user.avatarUrl,
    },
    luckyTop100: people.slice(0, 20).map(({ person, rank }) => ({
      rank,
      avatar: person.avatarUrl,
      name: person.displayName,
      bags: Math.max(3, 19 - rank),
      coins: Math.max(3, 19 - rank) * 42,
      time: '',
    })),
    userRankList: people.map(({ person, coins, rank }) => ({
      rank,
      id: person.id,
      name: person.displayName,
      avatar: person.avatarUrl,
      score: '',
      fuel: coins,
      time: '',
    })),
    roomRankList: rooms.map(({ room, coins }, index) => ({
      rank: index + 1,
      id: room.id,
      name: room.name,
      avatar: room.photoUrl,
      score: '',
      fuel: coins,
      time: '',
    })),
  };
}

export function startRain(
  world: World,
  user: Person,
  milestone: number,
): { success: true; totalRains: number } {
  const { completedMilestones, userClaimedMilestones } = superRocketFor(world, user);
  if (!completedMilestones.includes(milestone))
    throw refuse(409, 'MILESTONE_LOCKED', 'The rocket has not come this far yet.');
  if (userClaimedMilestones.includes(milestone))
    throw refuse(409, 'ALREADY_CLAIMED', 'You already had this drop today.');
  const rain = { milestone, endsAt: world.now() + RAIN_MS, claimed: new Set<number>() };
  drops(world).set(`${dateKey(world.now())}:${user.id}`, [...dropsOf(world, user), rain]);
  return { success: true, totalRains: 1 };
}

export function catchBag(world: World, user: Person, milestone: number, bagIndex: number) {
  const rain = dropsOf(world, user).find((held) => held.milestone === milestone);
  if (!rain || rain.endsAt < world.now()) throw refuse(409, 'RAIN_OVER', 'This rain is over.');
  if (!Number.isInteger(bagIndex) || bagIndex < 0 || bagIndex >= BAGS || rain.claimed.has(bagIndex))
    throw refuse(409, 'BAG_GONE', 'This bag is gone.');
  rain.claimed.add(bagIndex);
  const coinsWon = 5 + Math.floor(Math.random() * 76);
  pay(world, user.id, 'goldCoins', coinsWon, 'super_rocket_bag');
  return { success: true, coinsWon };
}
