// How much everybody has given and received today, this week, this month and in total. Also the scores of rooms and
// couples.
import { type Couple, xpBetween, xpGainedSince } from './bonds';
import { dayStart, monthStart, weekStart } from './calendar';
import { experienceOf } from './levels';
import { realPeople } from './real-people';
import type { Person, Room } from './records';
import { newGiftsSince } from './room-gifts';
import { onRoom } from './room-happenings';
import { type World, worldState } from './world';

export const PERIODS = ['daily', 'weekly', 'monthly', 'lifetime'] as const;
export type Period = (typeof PERIODS)[number];
export type Scores = Record<Period, number>;

const STARTS: Record<Period, (time: number) => number> = {
  daily: dayStart,
  weekly: weekStart,
  monthly: monthStart,
  lifetime: () => 0,
};

/** What receivers get on the boards for each coin. */
const DIAMONDS_PER_COIN = 0.5;

/** The total that is plausible for somebody of this level. */
const levelPoints = (level: number) => 500 * (level - 1) ** 2;

interface GiftSums {
  given: Scores;
  received: Scores;
}

interface Standing extends GiftSums {
  /** What a simulated person gives and receives in each period. */
  usual: GiftSums;
  givenYesterday: number;
  countedAt: number;
}

const toTens = (value: number) => Math.round(value / 10) * 10;

/** Splits a total into plausible sums for the shorter periods. */
function spread(lifetime: number, share: number): Scores {
  const monthly = toTens(lifetime * (0.1 + 0.4 * share));
  const weekly = toTens(monthly * (0.2 + 0.4 * share));
  return { lifetime, monthly, weekly, daily: toTens(weekly * (0.08 + 0.3 * share)) };
}

const standings = worldState((world) => {
  const random = world.random('rankings');
  const made = new Map<string, Standing>();
  for (const { id, blueLevel, pinkLevel } of world.people.values()) {
    const given = spread(levelPoints(blueLevel), random.next());
    const received = spread(levelPoints(pinkLevel), random.next());
    made.set(id, {
      given: { ...given },
      received: { ...received },
      usual: { given, received },
      givenYesterday: Math.round((given.weekly - given.daily) / 3),
      countedAt: world.now(),
    });
  }
  return made;
});

const nothing = (): Scores => ({ daily: 0, weekly: 0, monthly: 0, lifetime: 0 });

/**
 * Starts a new day, week or month if one has begun since the last count. Real people then have 0,
 * simulated ones their usual sums.
 */
function turnPages(world: World, { id }: Person, standing: Standing): void {
  const { countedAt, usual } = standing;
  standing.countedAt = world.now();
  if (dayStart(world.now()) <= countedAt) return;
  const begun = PERIODS.filter((period) => STARTS[period](world.now()) > countedAt);
  const isReal = realPeople(world).has(id);
  const wasCountedYesterday = countedAt >= dayStart(dayStart(world.now()) - 1);
  const { daily } = wasCountedYesterday ? standing.given : usual.given;
  standing.givenYesterday = isReal && !wasCountedYesterday ? 0 : daily;
  for (const what of ['given', 'received'] as const)
    for (const period of begun) standing[what][period] = isReal ? 0 : usual[what][period];
}

export function standingOf(world: World, person: Person): Standing {
  let standing = standings(world).get(person.id);
  if (!standing) {
    standing = {
      given: nothing(),
      received: nothing(),
      usual: { given: nothing(), received: nothing() },
      givenYesterday: 0,
      countedAt: world.now(),
    };
    standings(world).set(person.id, standing);
  }
  turnPages(world, person, standing);
  // Levels come from these totals, so both must agree.
  const { blue, pink } = experienceOf(world, person);
  standing.given.lifetime = blue;
  standing.received.lifetime = pink;
  return standing;
}

function add(scores: Scores, amount: number) {
  for (const period of PERIODS) scores[period] += amount;
}

onRoom('gifted', (world, _room, { sender, receivers, coins }) => {
  add(standingOf(world, sender).given, coins);
  for (const receiver of receivers)
    add(standingOf(world, receiver).received, Math.round((coins * DIAMONDS_PER_COIN) / receivers.length));
});

/** By period: how many days' worth of usual gifts a room already has from its simulated guests. */
const USUAL_DAYS: Scores = { daily: 1, weekly: 5, monthly: 18, lifetime: 60 };

/** The value of the gifts sent in a room. */
export function roomScore(world: World, room: Room, period: Period): number {
  const since = STARTS[period](world.now());
  const score = room.usualGifts * USUAL_DAYS[period] + newGiftsSince(world, room, since);
  return period === 'lifetime' ? Math.max(room.lifetimeGiftedValue, score) : score;
}

/**
 * The experience that a couple gained in a period. For couples of the demo world, it includes a plausible share of
 * what they had when the world began.
 */
export function coupleScore(world: World, couple: Couple, period: Period): number {
  const { id, userIdA, userIdB, since } = couple;
  const xp = xpBetween(world, userIdA, userIdB);
  if (period === 'lifetime') return xp;
  const gained = xpGainedSince(world, couple, STARTS[period](world.now()));
  const before = since < world.beganAt ? xp - xpGainedSince(world, couple, 0) : 0;
  return Math.floor(spread(before, world.random(`couple:${id}`).next())[period] + gained);
}

/** True for anonymous people, and for some of the richest people of the demo world. */
export const hidesFromBoards = ({ isAnonymous, username }: Person) =>
  isAnonymous || ['faisal', 'chloe', 'deepak.c'].includes(username);
