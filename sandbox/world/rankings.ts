// How much everybody gave, earned and won: since this morning, this week, this month, ever.
import { experienceOf } from './levels';
import type { Person, Room } from './records';
import { onRoom } from './room-happenings';
import { type World, worldState } from './world';

export const PERIODS = ['daily', 'weekly', 'monthly', 'lifetime'] as const;
export type Period = (typeof PERIODS)[number];
export type Scores = Record<Period, number>;

/** Diamonds that a receiver gets for a coin. */
const DIAMONDS_PER_COIN = 0.5;

/** What somebody of this level may have moved in these weeks. */
const levelPoints = (level: number) => 500 * (level - 1) ** 2;

interface Standing {
  given: Scores;
  received: Scores;
  battles: { wins: number; points: number; weekPoints: number };
  seniorityMonths: number;
}

const step = (value: number) => Math.round(value / 10) * 10;

/** Shares of a whole that grow with the length of the period. */
function spread(lifetime: number, share: number): Scores {
  const monthly = step(lifetime * (0.1 + 0.4 * share));
  const weekly = step(monthly * (0.2 + 0.4 * share));
  return { lifetime, monthly, weekly, daily: step(weekly * (0.08 + 0.3 * share)) };
}

const standings = worldState((world) => {
  const random = world.random('rankings');
  const made = new Map<string, Standing>();
  for (const { id, blueLevel, pinkLevel, vipTier } of world.people.values()) {
    const wins = Math.floor(random.next() ** 3 * 60);
    const points = wins * random.int(900, 4200);
    made.set(id, {
      given: spread(levelPoints(blueLevel), random.next()),
      received: spread(levelPoints(pinkLevel), random.next()),
      battles: { wins, points, weekPoints: Math.round(points * random.next() * 0.3) },
      seniorityMonths: vipTier ? random.int(1, 26) : 0,
    });
  }
  return made;
});

const nothing = (): Scores => ({ daily: 0, weekly: 0, monthly: 0, lifetime: 0 });

export function standingOf(world: World, person: Person): Standing {
  let standing = standings(world).get(person.id);
  if (!standing) {
    const battles = { wins: 0, points: 0, weekPoints: 0 };
    standing = { given: nothing(), received: nothing(), battles, seniorityMonths: 0 };
    standings(world).set(person.id, standing);
  }
  // All that was ever given is what the levels are made of.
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

/** What was given in a room; the demo's rooms have a history that fits their day. */
export function roomScore({ giftedToday, lifetimeGiftedValue }: Room, period: Period): number {
  const ever = Math.max(lifetimeGiftedValue, giftedToday * 60);
  const shares: Scores = {
    daily: giftedToday,
    weekly: giftedToday * 5,
    monthly: giftedToday * 18,
    lifetime: ever,
  };
  return shares[period];
}

/** Some of the richest like to stay unknown. */
export const hidesFromBoards = ({ isAnonymous, username }: Person) =>
  isAnonymous || ['faisal', 'chloe', 'deepak.c'].includes(username);
