// One rocket for the whole platform. The gifts in all rooms are its fuel. At each milestone of the day, every user can
// start one rain of lucky bags, and tap the bags for gold.
import { RAIN_BAGS, SUPER_ROCKET_MILESTONES } from '@/shared/super-rocket';
import type { LuckyBagRank, SuperRocketStatus } from '@/shared/wire/room-activity';
import { refuse } from '../http/refusal';
import { shownTo } from './anonymity';
import { announceEverywhere } from './banners';
import { dateKey, dayStart } from './calendar';
import type { Person } from './records';
import { giftedSince, shownGivers } from './room-gifts';
import { onRoom } from './room-happenings';
import { pay } from './wallets';
import { type World, worldState } from './world';

/** Today's gifts from the rest of the platform, because the demo world only has fifty rooms. */
const OTHER_ROOMS_FUEL = 108_400_000;
const RAIN_MS = 40_000;
/** Gold in a bag: the least and the most. */
const [LEAST, MOST] = [20, 300];
/** Several gifts within this time cause only one event. */
const NEWS_EVERY_MS = 3_000;

interface Rain {
  milestone: number;
  /** The end of the rain. The first catch sets it, so that users who hear of the rain late get all of it. */
  endsAt?: number;
  /** The indices of the bags that the user has caught. */
  claimed: Set<number>;
}

/** The rains that users have started, by "day:user". */
const rains = worldState(() => new Map<string, Rain[]>());

interface Catch {
  bags: number;
  coins: number;
  at: number;
}

/** By day, then by user. In the demo world some people have caught bags today already. */
const catches = worldState((world) => {
  const random = world.random('bags');
  const onboarded = [...world.people.values()].filter(({ isAdmin, onboardedAt }) => !isAdmin && onboardedAt);
  const people = random.shuffled(onboarded).slice(0, 24);
  const since = dayStart(world.now());
  const early = people.map(({ id }): [string, Catch] => {
    const bags = random.int(3, 19);
    const coins = bags * random.int(90, 210);
    return [id, { bags, coins, at: random.int(since, world.now()) }];
  });
  return new Map([[dateKey(world.now()), new Map(early)]]);
});

function catchesToday(world: World): Map<string, Catch> {
  const day = dateKey(world.now());
  const held = catches(world).get(day) ?? new Map<string, Catch>();
  catches(world).set(day, held);
  return held;
}

const timeInIndia = (at: number) =>
  new Intl.DateTimeFormat('en-GB', { timeZone: 'Asia/Kolkata', hour: '2-digit', minute: '2-digit' }).format(
    at,
  );

const luckiest = (world: World, viewer: Person): LuckyBagRank[] =>
  [...catchesToday(world)]
    .sort(([, a], [, b]) => b.coins - a.coins)
    .slice(0, 100)
    .flatMap(([userId, { bags, coins, at }], index) => {
      const person = world.people.get(userId);
      if (!person) return [];
      const { displayName: name, avatarUrl: avatar } = shownTo(person, viewer);
      return [{ rank: index + 1, name, avatar, bags, coins, time: timeInIndia(at) }];
    });

const rainsOf = (world: World, user: Person) => rains(world).get(`${dateKey(world.now())}:${user.id}`) ?? [];

export function superRocketFor(world: World, user: Person): SuperRocketStatus {
  const since = dayStart(world.now());
  const givers = new Map<string, { person: Person; coins: number }>();
  for (const room of world.rooms.values())
    for (const { person, coins } of shownGivers(world, room, since, user))
      givers.set(person.id, { person, coins: (givers.get(person.id)?.coins ?? 0) + coins });
  const ranked = [...givers.values()].filter(({ coins }) => coins > 0).sort((a, b) => b.coins - a.coins);
  const people = ranked.slice(0, 50).map((giver, index) => ({ ...giver, rank: index + 1 }));
  const rooms = [...world.rooms.values()]
    .map((room) => ({ room, coins: giftedSince(world, room, since) }))
    .sort((a, b) => b.coins - a.coins)
    .slice(0, 50);
  const fuel = OTHER_ROOMS_FUEL + rooms.reduce((sum, { coins }) => sum + coins, 0);
  const ownPlace = ranked.findIndex(({ person }) => person === user);
  return {
    dateKey: dateKey(world.now()),
    fuel,
    completedMilestones: SUPER_ROCKET_MILESTONES.map(({ milestone }) => milestone).filter(
      (milestone) => milestone <= fuel,
    ),
    userClaimedMilestones: rainsOf(world, user).map(({ milestone }) => milestone),
    recentContributors: people.slice(0, 3).map(({ person, coins }) => ({
      userId: person.id,
      userName: person.displayName,
      avatarUrl: person.avatarUrl,
      avatarFrame: person.avatarFrame,
      amount: coins,
    })),
    myStatus: {
      rank: ownPlace < 0 ? '-' : ownPlace + 1,
      fuel: givers.get(user.id)?.coins ?? 0,
      name: user.displayName,
      avatar: user.avatarUrl,
    },
    luckyTop100: luckiest(world, user),
    userRankList: people.map(({ person, coins, rank }) => ({
      rank,
      id: person.id,
      name: person.displayName,
      avatar: person.avatarUrl,
      score: catchesToday(world).get(person.id)?.bags ?? '',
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
  const rain: Rain = { milestone, claimed: new Set() };
  rains(world).set(`${dateKey(world.now())}:${user.id}`, [...rainsOf(world, user), rain]);
  return { success: true, totalRains: 1 };
}

export function catchBag(world: World, user: Person, milestone: number, bagIndex: number) {
  const rain = rainsOf(world, user).find((held) => held.milestone === milestone);
  if (rain) rain.endsAt ??= world.now() + RAIN_MS;
  if (!rain?.endsAt || rain.endsAt < world.now()) throw refuse(409, 'RAIN_OVER', 'This rain is over.');
  if (!Number.isInteger(bagIndex) || bagIndex < 0 || bagIndex >= RAIN_BAGS || rain.claimed.has(bagIndex))
    throw refuse(409, 'BAG_GONE', 'This bag is gone.');
  rain.claimed.add(bagIndex);
  const coinsWon = LEAST + Math.floor(Math.random() * (MOST - LEAST + 1));
  const { bags = 0, coins = 0 } = catchesToday(world).get(user.id) ?? {};
  catchesToday(world).set(user.id, { bags: bags + 1, coins: coins + coinsWon, at: world.now() });
  pay(world, user.id, 'goldCoins', coinsWon, 'super_rocket_bag');
  return { success: true, coinsWon };
}

const isNewsDue = worldState(() => ({ value: false }));

onRoom('gifted', (world) => {
  const due = isNewsDue(world);
  if (due.value) return;
  due.value = true;
  world.clock.after(NEWS_EVERY_MS, () => {
    due.value = false;
    announceEverywhere(world, 'SUPER_ROCKET_UPDATE', {});
  });
});
