// The two ranks, Royal Patent (VIP) and SVIP: what they cost and when they end.
import { hasPerk, RANK_PERKS, valueAt } from '@/shared/rank-perks';
import { svipTierAt } from '@/shared/top-up-packs';
import type { VipTierPrice } from '@/shared/wire/vip';
import { refuse } from '../http/refusal';
import { dateKey, monthEnd } from './calendar';
import { notify } from './notifications';
import { withoutLostPerks } from './perks';
import type { Person } from './records';
import { becomeAnother } from './rooms';
import { pay } from './wallets';
import { changeLooks, takeOffEnded } from './wardrobe';
import { type World, worldState } from './world';

const DAY_MS = 86_400_000;
const MONTH_MS = 30 * DAY_MS;

export type Track = 'vip' | 'svip';

/** Super coins for a month, by rank. */
const PRICES: Record<Track, number[]> = {
  vip: [1_000_000, 1_800_000, 3_000_000, 5_000_000, 8_000_000, 12_000_000],
  svip: [
    800_000, 1_500_000, 2_500_000, 4_000_000, 6_000_000, 9_000_000, 13_000_000, 18_000_000, 25_000_000,
    35_000_000,
  ],
};

export const pricesOf = (track: Track): VipTierPrice[] =>
  PRICES[track].map((coinPrice, index) => ({ rank: index + 1, coinPrice }));

/** A rank with its end. Without an end, it comes from the scenario and is renewed every month. */
interface Term {
  rank: number;
  until: number | null;
  /** The end before this month's recharges extended it. */
  before?: number | null;
}

/** For ranks that are renewed every month: the time left of the current month. */
const CURRENT_MONTH_MS = 12 * DAY_MS;

const tierField = { vip: 'vipTier', svip: 'svipTier' } as const;

interface Membership {
  /** The rank from the scenario; 0 if there was none. */
  given: number;
  terms: Term[];
}

const memberships = worldState(() => new Map<string, Membership>());
/** By user: the day on which they last claimed the daily gold of SVIP. */
const goldClaims = worldState(() => new Map<string, string>());

function membershipIn(world: World, person: Person, track: Track): Membership {
  const key = `${track} ${person.id}`;
  let own = memberships(world).get(key);
  if (!own) {
    const given = person[tierField[track]];
    own = { given, terms: given > 0 ? [{ rank: given, until: null }] : [] };
    memberships(world).set(key, own);
  }
  return own;
}

const termsOf = (world: World, person: Person, track: Track) => membershipIn(world, person, track).terms;

/** The rank from the scenario, without what was bought or won since. */
export const givenRank = (world: World, person: Person, track: Track): number =>
  membershipIn(world, person, track).given;

const endOf = (world: World, { until }: Term): number => until ?? world.now() + CURRENT_MONTH_MS;
const isRunning = (world: World, term: Term): boolean => endOf(world, term) > world.now();

/** The person's rank with its end. If it has ended, the last one they had. */
export function membershipOf(world: World, person: Person, track: Track): { reached: number; until: number } {
  const own = termsOf(world, person, track);
  const term = own.find(({ rank }) => rank === person[tierField[track]]) ?? own.at(-1);
  return { reached: term?.rank ?? 0, until: term ? endOf(world, term) : 0 };
}

/** Shows the highest running rank, and takes off what an ended one had lent. */
function settle(world: World, person: Person, track: Track): void {
  const running = termsOf(world, person, track).filter((term) => isRunning(world, term));
  const rank = Math.max(0, ...running.map((term) => term.rank));
  const change = { [tierField[track]]: rank };
  if (person[tierField[track]] === rank) return;
  changeLooks(world, person, { ...change, ...withoutLostPerks({ ...person, ...change }) });
  takeOffEnded(world, person);
  if (person.isAnonymous && !hasPerk(RANK_PERKS.isAnonymous, person)) endAnonymity(world, person);
}

/**
 * Sells a rank for a month. The current rank is extended; a higher one replaces it at once for
 * the difference in price.
 */
export function buyRank(world: World, person: Person, track: Track, rank: number): void {
  const price = PRICES[track][rank - 1];
  if (!price) throw refuse(404, 'TIER_NOT_FOUND', 'There is no such rank.');
  const current = person[tierField[track]];
  if (rank < current) throw refuse(409, 'LOWER_TIER', 'You hold a higher rank already.');
  const isHigher = rank > current;
  const paid = isHigher ? (PRICES[track][current - 1] ?? 0) : 0;
  pay(world, person.id, 'superCoins', paid - price, track === 'vip' ? 'vip_purchase' : 'svip_purchase');
  const own = termsOf(world, person, track);
  // A Patent from the scenario is replaced for good by a higher one. Ranks that were bought or earned continue
  // afterwards.
  if (isHigher && track === 'vip' && own[0]?.until === null) own.shift();
  const { until } = grantRank(world, person, track, rank, MONTH_MS);
  if (track === 'vip') addServiceMonth(world, person, until);
}

/**
 * Gives a rank for some time, as cards and vouchers do. A lower one that lasts longer continues afterwards.
 */
export function grantRank(world: World, person: Person, track: Track, rank: number, lengthMs: number) {
  const held = termsOf(world, person, track).find((term) => term.rank === rank && isRunning(world, term));
  return grantRankUntil(world, person, track, rank, (held ? endOf(world, held) : world.now()) + lengthMs);
}

function grantRankUntil(world: World, person: Person, track: Track, rank: number, until: number) {
  const own = termsOf(world, person, track);
  const held = own.findIndex((term) => term.rank === rank);
  if (held >= 0) own.splice(held, 1);
  own.push({ rank, until });
  settle(world, person, track);
  world.clock.after(until - world.now(), () => settle(world, person, track));
  return { until };
}

/** Sets the SVIP rank that this month's recharges have reached. It lasts until the end of next month. */
export function reachSvip(world: World, person: Person, monthlyExp: number): void {
  const tier = svipTierAt(monthlyExp);
  const until = monthEnd(monthEnd(world.now()));
  // A refunded payment no longer counts, so a higher rank reached with it ends.
  for (const term of termsOf(world, person, 'svip'))
    if (term.rank > tier && term.until === until) term.until = term.before ?? world.now();
  const held = termsOf(world, person, 'svip').find((term) => term.rank === tier);
  const isLonger = held && (held.until === null || held.until >= until);
  if (tier > 0 && !isLonger) {
    grantRankUntil(world, person, 'svip', tier, until);
    termsOf(world, person, 'svip').at(-1)!.before = held?.until;
  } else settle(world, person, 'svip');
}

/** How many months in a row somebody has bought the Patent. */
interface Service {
  /** Months from before the last interruption. */
  earlier: number;
  since: number;
  bought: number;
  /** Null if it is renewed every month. */
  until: number | null;
  /** After an interruption, earlier months only count again from the second new month on. */
  isPaused: boolean;
}

const services = worldState(() => new Map<string, Service>());

function serviceOf(world: World, person: Person): Service | undefined {
  const known = services(world).get(person.id);
  if (known || givenRank(world, person, 'vip') === 0) return known;
  const since = world.beganAt - world.random(`loyalty ${person.id}`).int(0, 25) * MONTH_MS;
  const service = { earlier: 0, since, bought: Number.POSITIVE_INFINITY, until: null, isPaused: false };
  services(world).set(person.id, service);
  return service;
}

/** The months served so far. Those paid in advance don't count before they begin. */
const monthsOf = (world: World, { earlier, since, bought, isPaused }: Service): number =>
  earlier + (isPaused ? 0 : Math.min(bought, Math.floor((world.now() - since) / MONTH_MS) + 1));

/** Counts a bought month of the Patent for the person's seniority. */
function addServiceMonth(world: World, person: Person, until: number): void {
  const service = serviceOf(world, person);
  const now = world.now();
  // The series is only interrupted after a whole month without the Patent, not by paying some days late.
  if (service && (service.until === null || now < service.until + MONTH_MS))
    Object.assign(service, { until, bought: service.bought + 1, isPaused: false });
  else {
    const earlier = service ? monthsOf(world, service) : 0;
    services(world).set(person.id, { earlier, since: now, bought: 1, until, isPaused: earlier > 0 });
  }
}

/** The months in a row with the Patent. A rank that was won or lent counts as one. */
export function seniorityOf(world: World, person: Person): { months: number; isPaused: boolean } {
  const service = serviceOf(world, person);
  return service
    ? { months: monthsOf(world, service), isPaused: service.isPaused }
    : { months: Math.min(1, person.vipTier), isPaused: false };
}

export const dailyGoldOf = ({ svipTier }: Person): number =>
  valueAt(RANK_PERKS.dailyGold.svip, svipTier) ?? 0;

export const hasClaimedGold = (world: World, person: Person): boolean =>
  goldClaims(world).get(person.id) === dateKey(world.now());

export function claimGold(world: World, person: Person): number {
  const gold = dailyGoldOf(person);
  if (gold === 0) throw refuse(403, 'TIER_REQUIRED', 'Daily gold begins with SVIP 1.');
  if (hasClaimedGold(world, person))
    throw refuse(409, 'ALREADY_CLAIMED', "Today's gold is in your wallet already.");
  goldClaims(world).set(person.id, dateKey(world.now()));
  pay(world, person.id, 'goldCoins', gold, 'svip_daily_gold');
  return gold;
}

const UNCOVERED_AFTER_MS = DAY_MS;

/** Notifies the person that their anonymity ends, and ends it a day later. */
function endAnonymity(world: World, person: Person): void {
  notify(world, person.id, {
    category: 'system',
    title: 'Anonymous mode ends',
    body: 'Your rank has ended. In 24 hours others will see your name again.',
    deepLink: 'tavrio://profile',
  });
  world.clock.after(UNCOVERED_AFTER_MS, () => {
    if (person.isAnonymous && !hasPerk(RANK_PERKS.isAnonymous, person))
      becomeAnother(world, person, () => changeLooks(world, person, { isAnonymous: false }));
  });
}
