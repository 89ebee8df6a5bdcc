// Daily rewards, and the daily spotlight: a podium of yesterday's top givers, whom others applaud ("salute").
import type { DailySpotlight, RewardDay, TopSpender } from '@/shared/wire/rewards';
import { text } from '../http/input';
import { refuse } from '../http/refusal';
import { get, post } from '../http/route';
import { dateKey } from '../world/calendar';
import { giveCosmetic } from '../world/cosmetics';
import { hidesFromBoards, standingOf } from '../world/rankings';
import type { Person } from '../world/records';
import { popularityText } from '../world/rooms';
import { pay } from '../world/wallets';
import { type World, worldState } from '../world/world';

/**
 * India has no daylight saving time, so going back this far always lands on the previous date
 * there.
 */
const DAY_MS = 86_400_000;
/**
 * Must equal the number of entries in `REWARDS`, which are looked up by the day of the cycle.
 */
const CYCLE = 7;
const SALUTE_GOLD = 10_000;
/** How many accounts on the same phone are paid for applauding. */
const PAID_SALUTES_PER_DEVICE = 2;

/**
 * Must stay in order of `day`, because a claim reads the entry at `day - 1`. Day 5 has no amount,
 * which the claim takes as 0.
 */
const REWARDS: RewardDay[] = [
  { day: 1, type: 'coins', amount: 40_000 },
  { day: 2, type: 'coins', amount: 50_000 },
  {
    day: 3,
    type: 'both',
    amount: 60_000,
    items: [{ slot: 'frame', name: 'Pink Roses', key: 'frame_pink_roses' }],
  },
  { day: 4, type: 'coins', amount: 80_000 },
  {
    day: 5,
    type: 'items',
    items: [{ slot: 'ride', name: 'Gold Sports Car', key: 'ride_gold_sports_car' }],
  },
  { day: 6, type: 'coins', amount: 100_000 },
  {
    day: 7,
    type: 'both',
    amount: 150_000,
    items: [
      { slot: 'frame', name: 'Starry Halo', key: 'frame_gold_starry_halo' },
      { slot: 'ride', name: 'Royal Elephant', key: 'ride_royal_elephant' },
    ],
  },
];

/**
 * Each claim replaces the one before. This is enough to tell whether today is claimed and whether
 * the row is unbroken.
 */
interface LastClaim {
  /** The last claimed day of the cycle. */
  day: number;
  /** The date in India of that claim. */
  date: string;
}

const claims = worldState((world) => {
  // The main demo accounts begin with some claimed days.
  const yesterday = dateKey(world.now() - DAY_MS);
  const made = new Map<string, LastClaim>();
  for (const { id, username } of world.people.values()) {
    // A claim dated yesterday leaves today's open and continues the row, so Asha is offered day 3
    // and Ravi day 7.
    if (username === 'asha') made.set(id, { day: 2, date: yesterday });
    if (username === 'ravi') made.set(id, { day: 6, date: yesterday });
  }
  return made;
});

/**
 * Only reads, and is shared by the status and the claim, so the day shown is the day paid.
 */
function loginStatus(world: World, user: Person) {
  const last = claims(world).get(user.id);
  const isClaimedToday = last?.date === dateKey(world.now());
  // Someone who claimed day 6 yesterday gets 6 % 7 + 1 = 7 today, and after day 7 gets 7 % 7 + 1 =
  // 1. Without any claim both dates differ, which gives day 1.
  const isInARow = last?.date === dateKey(world.now() - DAY_MS);
  // After a missed day, the cycle starts again.
  const currentStreak = isClaimedToday ? last.day : isInARow ? (last.day % CYCLE) + 1 : 1;
  return { currentStreak, isClaimedToday, rewards: REWARDS };
}

/**
 * Holds a single day. `by` has the users who applauded, and `paidOnDevice` counts the paid ones
 * for each phone.
 */
interface Salutes {
  date: string;
  by: Set<string>;
  paidOnDevice: Map<string, number>;
}

const salutes = worldState((): Salutes => ({ date: '', by: new Set(), paidOnDevice: new Map() }));

/**
 * Other code must get the applause through this function, since the stored object may still hold
 * an earlier day.
 */
function salutesToday(world: World): Salutes {
  const today = salutes(world);
  const date = dateKey(world.now());
  // Changes the stored object in place. Assigning a new one to `today` would leave the old day in
  // the world's state.
  if (today.date !== date) Object.assign(today, { date, by: new Set(), paidOnDevice: new Map() });
  return today;
}

/** Applause from before the world began. */
const EARLIER_SALUTES = 1_284;
const TITLES = ['Gift Sovereign', 'Gift Overlord', 'Gift Champion'];

function winnersOf(world: World): TopSpender[] {
  const spentBy = (person: Person) => standingOf(world, person).givenYesterday;
  // Banned people are dropped before the top three are cut, so the next giver moves up. The filter
  // also makes a new list, which can be sorted.
  const givers = [...world.people.values()].filter(({ banned }) => !banned);
  givers.sort((a, b) => spentBy(b) - spentBy(a));
  return givers.slice(0, 3).flatMap((person, index) => {
    // Fewer than three givers make a shorter podium. The zeros come last, so leaving them out
    // makes no gap in the ranks.
    if (spentBy(person) <= 0) return [];
    // An anonymous giver keeps the rank, title and amount, but nothing that tells who it is, not
    // even the id.
    const isAnonymous = hidesFromBoards(person);
    return {
      rank: index + 1,
      userId: isAnonymous ? null : person.id,
      displayName: isAnonymous ? 'Anonymous' : person.displayName,
      avatarUrl: isAnonymous ? null : person.avatarUrl,
      avatarFrame: isAnonymous ? null : person.avatarFrame,
      isAnonymous,
      title: TITLES[index],
      compactSpent: popularityText(spentBy(person)),
    };
  });
}

/**
 * Counts everyone who applauded today, paid or not: three people give 1,287.
 */
const saluteCount = (world: World) => EARLIER_SALUTES + salutesToday(world).by.size;

export const routes = [
  get('/economy/daily-login-status', ({ world, user }) => loginStatus(world, user)),

  post('/economy/daily-login-claim', ({ world, user }) => {
    // The day is worked out here again and never taken from the client.
    const { currentStreak, isClaimedToday } = loginStatus(world, user);
    if (isClaimedToday) throw refuse(409, 'ALREADY_CLAIMED', "Today's reward is already yours.");
    // Recorded before paying, so a repeated call finds the claim and is refused.
    claims(world).set(user.id, { day: currentStreak, date: dateKey(world.now()) });
    // `currentStreak` is between 1 and 7, so the entry exists.
    const { amount = 0, items = [] } = REWARDS[currentStreak - 1]!;
    if (amount) pay(world, user.id, 'goldCoins', amount, 'daily_login');
    // Cosmetics are lent for a day.
    for (const { key } of items) giveCosmetic(world, user.id, key, 'reward', 1);
    return { day: currentStreak, amount, items };
  }),

  get('/economy/daily-spotlight', ({ world, user }): DailySpotlight => {
    const top3 = winnersOf(world);
    return {
      enabled: true,
      top3,
      hasSaluted: salutesToday(world).by.has(user.id),
      saluteCount: saluteCount(world),
      ...(top3.length === 0 && { reason: 'nobody_gave' }),
    };
  }),

  post('/economy/daily-spotlight/salute', ({ world, user, body, deviceId }) => {
    const today = salutesToday(world);
    // Applauding twice is no error: the repeat gets the current count, but no coins and no second
    // entry.
    if (today.by.has(user.id))
      return { saluteCount: saluteCount(world), allowed: true, alreadySaluted: true };
    // Comes before the applause is recorded, so a refused user is not marked as having applauded.
    if (winnersOf(world).length === 0) throw refuse(409, 'NO_WINNERS', 'Nobody stands on the podium today.');
    today.by.add(user.id);
    // Without any device id the user's own id is the key, so such users don't share one count.
    const phone = text(body.deviceId) || deviceId || user.id;
    const paid = today.paidOnDevice.get(phone) ?? 0;
    // The first two accounts on a phone find 0 and 1 and are paid. A third finds 2: its applause
    // counts, but it gets no coins, and `allowed` is false.
    const allowed = paid < PAID_SALUTES_PER_DEVICE;
    if (allowed) {
      today.paidOnDevice.set(phone, paid + 1);
      pay(world, user.id, 'goldCoins', SALUTE_GOLD, 'podium_salute');
    }
    return { saluteCount: saluteCount(world), allowed, alreadySaluted: false };
  }),
];
