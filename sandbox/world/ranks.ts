// The Royal Patent (VIP) and SVIP: how long somebody holds their rank, what it costs and what it allows.
import { svipTierAt } from '@/shared/top-up-packs';
import type { ResolvedPerks, VipTierPrice } from '@/shared/wire/vip';
import { refuse } from '../http/refusal';
import { dateKey } from './calendar';
import type { Person } from './records';
import { pay } from './wallets';
import { changeLooks, takeOffEnded } from './wardrobe';
import { type World, worldState } from './world';

const DAY_MS = 86_400_000;
const MONTH_MS = 30 * DAY_MS;

export type Track = 'vip' | 'svip';

/** Super coins for a month, from the first rank on. */
const PRICES: Record<Track, number[]> = {
  vip: [1_000_000, 1_800_000, 3_000_000, 5_000_000, 8_000_000, 12_000_000],
  svip: [
    800_000, 1_500_000, 2_500_000, 4_000_000, 6_000_000, 9_000_000, 13_000_000, 18_000_000, 25_000_000,
    35_000_000,
  ],
};

const DAILY_GOLD = [
  0, 15_000, 45_000, 105_000, 210_000, 375_000, 600_000, 780_000, 990_000, 1_230_000, 1_500_000,
];

export const pricesOf = (track: Track): VipTierPrice[] =>
  PRICES[track].map((coinPrice, index) => ({ rank: index + 1, coinPrice }));

/** A rank held for some time. What a scenario gave runs on: whoever came into the world with a rank goes on paying. */
interface Term {
  rank: number;
  until: number | null;
}

/** Of whoever pays every month: the end of the current one. */
const CURRENT_MONTH_MS = 12 * DAY_MS;

const tierField = { vip: 'vipTier', svip: 'svipTier' } as const;

const terms = worldState(() => new Map<string, Term[]>());
const goldClaims = worldState(() => new Map<string, string>());

function termsOf(world: World, person: Person, track: Track): Term[] {
  const key = `${track} ${person.id}`;
  let own = terms(world).get(key);
  if (!own) {
    const rank = person[tierField[track]];
    own = rank > 0 ? [{ rank, until: null }] : [];
    terms(world).set(key, own);
  }
  return own;
}

const endOf = (world: World, { until }: Term): number => until ?? world.now() + CURRENT_MONTH_MS;
const isRunning = (world: World, term: Term): boolean => endOf(world, term) > world.now();

/** The rank reached, whether it is paid at present or not, and how long it is. */
export function membershipOf(world: World, person: Person, track: Track): { reached: number; until: number } {
  const own = termsOf(world, person, track);
  const term = own.find(({ rank }) => rank === person[tierField[track]]) ?? own.at(-1);
  return { reached: term?.rank ?? 0, until: term ? endOf(world, term) : 0 };
}

/** Shows the highest rank that runs, and takes off what an ended one has lent. */
function settle(world: World, person: Person, track: Track): void {
  const running = termsOf(world, person, track).filter((term) => isRunning(world, term));
  const rank = Math.max(0, ...running.map((term) => term.rank));
  if (person[tierField[track]] === rank) return;
  changeLooks(world, person, { [tierField[track]]: rank });
  takeOffEnded(world, person);
}

/**
 * Sells a rank for a month. The rank that runs is made longer; a higher one takes its place at once, for what it costs
 * more.
 */
export function buyRank(world: World, person: Person, track: Track, rank: number): void {
  const price = PRICES[track][rank - 1];
  if (!price) throw refuse(404, 'TIER_NOT_FOUND', 'There is no such rank.');
  const current = person[tierField[track]];
  if (rank < current) throw refuse(409, 'LOWER_TIER', 'You hold a higher rank already.');
  const isHigher = rank > current;
  const paid = isHigher ? (PRICES[track][current - 1] ?? 0) : 0;
  pay(world, person.id, 'superCoins', paid - price, track === 'vip' ? 'vip_purchase' : 'svip_purchase');
  if (isHigher) termsOf(world, person, track).length = 0;
  holdRank(world, person, track, rank, MONTH_MS);
}

/** Gives a rank for some time, as cards and vouchers do. A rank that runs longer comes back after it. */
export function holdRank(world: World, person: Person, track: Track, rank: number, lengthMs: number): void {
  const own = termsOf(world, person, track);
  const held = own.find((term) => term.rank === rank && isRunning(world, term));
  const term = held ?? { rank, until: null };
  term.until = (held ? endOf(world, held) : world.now()) + lengthMs;
  if (!held) own.push(term);
  settle(world, person, track);
  world.clock.after(term.until - world.now(), () => settle(world, person, track));
}

/** SVIP is reached by what somebody recharges in a month. */
export function reachSvip(world: World, person: Person, monthlyExp: number): void {
  const tier = svipTierAt(monthlyExp);
  if (tier > person.svipTier) holdRank(world, person, 'svip', tier, MONTH_MS);
}

export const dailyGoldOf = ({ svipTier }: Person): number => DAILY_GOLD[Math.min(10, svipTier)] ?? 0;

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

/** The value of the highest step that the tier has reached. */
const reached = <T>(tier: number, steps: [from: number, value: T][]): T | undefined =>
  steps.findLast(([from]) => tier >= from)?.[1];

type Effect = NonNullable<ResolvedPerks['perks']>['customTitleEffect'];
const EFFECTS: Effect[] = ['none', 'shimmer', 'glow', 'glow/pulse'];

/** What somebody may do now: the better of what both ranks allow. */
export function perksOf({ vipTier: vip, svipTier: svip }: Person): ResolvedPerks {
  const letters = Math.max(
    reached(vip, [
      [1, 8],
      [2, 10],
      [3, 12],
      [4, 14],
      [5, 16],
      [6, 18],
    ]) ?? 0,
    reached(svip, [
      [1, 8],
      [2, 10],
      [4, 12],
      [6, 14],
      [7, 16],
      [9, 17],
      [10, 18],
    ]) ?? 0,
  );
  const effect = Math.max(
    reached(vip, [
      [5, 1],
      [6, 2],
    ]) ?? 0,
    reached(svip, [
      [7, 1],
      [9, 2],
      [10, 3],
    ]) ?? 0,
  );
  const freeChars = Math.min(
    reached(vip, [
      [2, 6],
      [4, 5],
      [5, 4],
      [6, 3],
    ]) ?? 9,
    reached(svip, [
      [3, 6],
      [7, 5],
      [8, 4],
      [10, 3],
    ]) ?? 9,
  );
  const has = (fromVip: number, fromSvip: number) => vip >= fromVip || svip >= fromSvip;
  return {
    vipTier: vip,
    svipTier: svip,
    customIdDiscountPercent: has(1, 1) ? 20 : 0,
    customIdFreeChars: freeChars > 6 ? 0 : freeChars,
    perks: {
      customTitleLetters: letters,
      customTitleEffect: EFFECTS[effect],
      hasColorNickname: has(3, 3),
      hasAnimatedAvatar: has(4, 6),
      canCustomRoomTheme: has(3, 5),
      canAnimatedRoomTheme: has(5, 8),
    },
  };
}
