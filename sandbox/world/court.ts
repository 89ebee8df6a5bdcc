// The court, for people with a VIP rank ("Royal Patent"). It has three tasks a day ("decrees"), rewards for the honour
// points that they bring in a month, and heirlooms for many months in a row.
import type { CourtOverview, DecreeProgress } from '@/shared/wire/court';
import { refuse } from '../http/refusal';
import { dateKey, monthKey } from './calendar';
import { countDecree } from './coronation';
import { cosmeticOf, giveCosmetic } from './cosmetics';
import { give } from './inventory';
import { givenRank, seniorityOf } from './ranks';
import type { Person } from './records';
import { onRoom } from './room-happenings';
import { type World, worldState } from './world';

/**
 * Turns today's date into a day number in decreesOf.
 */
const DAY_MS = 86_400_000;

interface Decree {
  /**
   * Also the key under which progress and claims are stored. For an errand it must equal the name
   * that the room handlers below pass to count(), or its progress stays at 0.
   */
  id: string;
  title: string;
  description: string;
  honorPoints: number;
  target: number;
  /** A cosmetic and how many days it is lent for. */
  lends?: [key: string, days: number];
}

/** The daily decree that is fulfilled by visiting the court. */
const AUDIENCE: Decree = {
  id: 'audience',
  title: 'Attend the Audience',
  description: 'Show yourself at court today.',
  honorPoints: 20,
  target: 1,
};

/** Two of these are due each day, in turn. */
const ERRANDS: Decree[] = [
  {
    id: 'visit',
    title: 'Tour the Provinces',
    description: 'Visit 3 voice rooms.',
    honorPoints: 30,
    target: 3,
  },
  {
    id: 'gift',
    title: 'Royal Bounty',
    description: 'Send 5 gifts in voice rooms.',
    honorPoints: 50,
    target: 5,
    lends: ['frame_gold_starry_halo', 1],
  },
  {
    id: 'speak',
    title: 'Proclamations',
    description: 'Write 10 messages in voice rooms.',
    honorPoints: 30,
    target: 10,
  },
  {
    id: 'play',
    title: 'Court Games',
    description: 'Finish 2 games in voice rooms.',
    honorPoints: 40,
    target: 2,
    lends: ['zefa_bubble_royal_sapphire', 1],
  },
];

/**
 * Each step is granted on its own, so 250 points bring the first two. The number of a milestone is
 * its place in this list, so a new step in the middle renumbers those after it.
 */
const HONORS: [points: number, key: string][] = [
  [100, 'store_b5'],
  [200, 'court_entrance_honor_aura'],
  [300, 'gold-aura'],
  [600, 'frame_gold_lion_crest'],
  [1_000, 'ride_royal_elephant'],
];
const HONOR_DAYS = 30;

/**
 * Granted without a number of days, so they are kept for good, unlike the honours. All steps
 * reached are granted: 12 months bring the first three.
 */
const HEIRLOOMS: [months: number, keys: string[]][] = [
  [3, ['frame_ruby_gold_wreath']],
  [6, ['heirloom_effect_gold_name']],
  [12, ['zefa_bubble_celestial_wings', 'theme_golden_palace']],
  [24, ['ride_swan_queen', 'custom_id_permanent']],
];

/**
 * Names for rewards that are not in the table of cosmetics. A key missing from both is shown as it
 * is.
 */
const OTHER_NAMES: Record<string, string> = {
  court_entrance_honor_aura: 'Court of Honors Entrance',
  heirloom_effect_gold_name: 'Heirloom Gold Name',
  custom_id_permanent: '6-digit Vanity ID',
};
const nameOf = (key: string) => OTHER_NAMES[key] ?? cosmeticOf(key)?.name ?? key;

/**
 * Two lifetimes meet here: `day`, `done` and `claimed` belong to one day, while `honors` and
 * `granted` stay.
 */
interface Courtier {
  day: string;
  /** Today's progress, by decree. */
  done: Record<string, number>;
  claimed: Set<string>;
  /** Honour points by month. */
  honors: Map<string, number>;
  /** Names of the honours and heirlooms that the person has got. */
  granted: Set<string>;
}

const courtiers = worldState((world) => {
  const random = world.random('court');
  const made = new Map<string, Courtier>();
  for (const person of world.people.values()) {
    if (givenRank(world, person, 'vip') === 0) continue;
    const courtier = newcomer(world);
    // 37 from the random source becomes 370 points. They are set directly, so the matching rewards
    // are not granted here.
    courtier.honors.set(monthOf(world), random.int(2, 50) * 10);
    made.set(person.id, courtier);
  }
  return made;
});

const monthOf = (world: World) => monthKey(world.now());

/**
 * Makes new collections on each call, because every courtier's are changed in place.
 */
const newcomer = (world: World): Courtier => ({
  day: dateKey(world.now()),
  done: {},
  claimed: new Set(),
  honors: new Map(),
  granted: new Set(),
});

/**
 * The way to a courtier's record. No timer starts a new day; the first access on a new date clears
 * the daily fields. Reading the map directly could therefore show yesterday's progress.
 */
function courtierOf(world: World, person: Person): Courtier {
  const courtier = courtiers(world).get(person.id) ?? newcomer(world);
  courtiers(world).set(person.id, courtier);
  const today = dateKey(world.now());
  // Changes the record in place, so honours and past grants survive the new day.
  if (courtier.day !== today) Object.assign(courtier, { day: today, done: {}, claimed: new Set() });
  return courtier;
}

function count(world: World, person: Person, decree: string, by = 1): void {
  if (person.vipTier === 0) return;
  const { done } = courtierOf(world, person);
  done[decree] = (done[decree] ?? 0) + by;
}

onRoom('entered', (world, _room, user) => count(world, user, 'visit'));
// Counts receivers, so one gift to three people makes 3 of the 5 for the "gift" errand.
onRoom('gifted', (world, _room, { sender, receivers }) => count(world, sender, 'gift', receivers.length));
onRoom('said', (world, _room, user) => count(world, user, 'speak'));
onRoom('played', (world, _room, user) => count(world, user, 'play'));

function decreesOf(world: World): Decree[] {
  // Based on the same date key as courtierOf, so that the errands change together with the daily
  // progress.
  const day = Math.floor(Date.parse(dateKey(world.now())) / DAY_MS);
  // Each day moves on by two of the four errands, so the pairs alternate. Day 20,000 gives places
  // 0 and 1, "visit" and "gift"; day 20,001 gives 2 and 3, "speak" and "play".
  return [AUDIENCE, ...[0, 1].map((next) => ERRANDS[(day * 2 + next) % ERRANDS.length]!)];
}

function progressOf({ done, claimed }: Courtier, decree: Decree): DecreeProgress {
  const { id, title, description, honorPoints, target, lends } = decree;
  // Capped at the target, so 12 messages of 10 are shown as 10. Progress is counted for errands
  // that are not due today, too, but only those due are shown.
  const currentCount = Math.min(target, done[id] ?? 0);
  return {
    decree: {
      id,
      title,
      description,
      honorPoints,
      ...(lends && { cosmeticReward: { durationDays: lends[1] } }),
    },
    currentCount,
    targetCount: target,
    isCompleted: currentCount >= target,
    isClaimed: claimed.has(id),
  };
}

/** Gives a reward, but each only once. */
function grant(world: World, person: Person, name: string, keys: string[], days?: number): void {
  const { granted } = courtierOf(world, person);
  // The name decides what counts as the same reward, not the keys, so one key can be given again
  // under another name.
  if (granted.has(name)) return;
  granted.add(name);
  for (const key of keys) {
    // Asks for the category by way of the table, since giveCosmetic would throw for the keys that
    // are no cosmetics. Those become a voucher or an unlock.
    if (cosmeticOf(key)) giveCosmetic(world, person.id, key, 'court', days);
    else if (key === 'custom_id_permanent')
      give(world, person.id, { category: 'voucher', key, source: 'court', param: '6' });
    else give(world, person.id, { category: 'unlock', key, source: 'court', days });
  }
}

function grantHonors(world: World, person: Person): void {
  // The month is part of the name, so each honour can be earned afresh every month. Repeated calls
  // within a month add nothing.
  const month = monthOf(world);
  const points = courtierOf(world, person).honors.get(month) ?? 0;
  for (const [required, key] of HONORS)
    if (points >= required) grant(world, person, `honor ${month} ${required}`, [key], HONOR_DAYS);
}

/**
 * Not a mere read: opening the overview fulfils the audience and hands out honours and heirlooms
 * that are due.
 */
export function courtOverviewOf(world: World, person: Person): CourtOverview {
  if (person.vipTier === 0) return { isPatentHolder: false };
  const courtier = courtierOf(world, person);
  // Set rather than added to, so further visits on the same day change nothing.
  courtier.done[AUDIENCE.id] = 1;
  const period = monthOf(world);
  const points = courtier.honors.get(period) ?? 0;
  const { months, isPaused } = seniorityOf(world, person);
  // Needed besides the call in claimDecree, because the points that simulated people start with
  // came without a claim.
  grantHonors(world, person);
  for (const [after, keys] of HEIRLOOMS) if (months >= after) grant(world, person, `heirloom ${after}`, keys);
  return {
    isPatentHolder: true,
    dailyDecrees: decreesOf(world).map((decree) => progressOf(courtier, decree)),
    honors: {
      points,
      period,
      milestones: HONORS.map(([required, key], place) => ({
        milestone: place + 1,
        requiredHonorPoints: required,
        name: nameOf(key),
        isUnlocked: points >= required,
      })),
    },
    seniority: {
      months,
      isPaused,
      milestones: HEIRLOOMS.map(([after, keys]) => ({
        months: after,
        isUnlocked: months >= after,
        items: keys.map((assetKey) => ({ assetKey, name: nameOf(assetKey) })),
      })),
    },
  };
}

export function requirePatent({ vipTier }: Person): void {
  if (vipTier === 0) throw refuse(403, 'PATENT_REQUIRED', 'The court is open to holders of a Royal Patent.');
}

export function claimDecree(world: World, person: Person, decreeId: string): void {
  requirePatent(person);
  const decree = decreesOf(world).find(({ id }) => id === decreeId);
  if (!decree) throw refuse(404, 'DECREE_NOT_FOUND', 'This decree is not in force today.');
  // Fetched through courtierOf, so a claim just after midnight is judged by the new day's
  // progress.
  const courtier = courtierOf(world, person);
  const { isCompleted, isClaimed } = progressOf(courtier, decree);
  if (isClaimed) throw refuse(409, 'ALREADY_CLAIMED', 'You have claimed this already.');
  if (!isCompleted) throw refuse(409, 'NOT_COMPLETED', 'This decree is not fulfilled yet.');
  // Marked before the rewards, so a second claim on the same day ends in the 409 above and adds
  // neither points nor a decree for the coronation.
  courtier.claimed.add(decreeId);
  countDecree(world, person);
  const month = monthOf(world);
  // Has to come before grantHonors, which reads the points from this map. Going from 80 to 110
  // passes 100 and brings the first honour at once.
  courtier.honors.set(month, (courtier.honors.get(month) ?? 0) + decree.honorPoints);
  // Bypasses grant(), so the same cosmetic can be lent again whenever its errand returns.
  if (decree.lends) giveCosmetic(world, person.id, decree.lends[0], 'court', decree.lends[1]);
  grantHonors(world, person);
}
