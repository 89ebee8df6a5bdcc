// The Royal Patent (VIP) and SVIP: how long somebody holds their rank, what it costs and what it allows.
import type { ResolvedPerks, VipTierPrice } from '@/shared/wire/vip';
import { refuse } from '../http/refusal';
import type { Person } from './records';
import { dateKey } from './room-gifts';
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

interface Membership {
  /** Reached, whether it is paid at present or not. */
  reached: number;
  until: number;
}

const memberships = worldState(() => new Map<string, Membership>());
const goldClaims = worldState(() => new Map<string, string>());

const tierField = { vip: 'vipTier', svip: 'svipTier' } as const;

export function membershipOf(world: World, person: Person, track: Track): Membership {
  const held = memberships(world).get(`${track} ${person.id}`);
  // Whoever came into the world with a rank has paid it lately.
  return held ?? { reached: person[tierField[track]], until: world.now() + 12 * DAY_MS };
}

/** Sells a rank for a month. The rank that runs is made longer; a higher one takes its place at once. */
export function buyRank(world: World, person: Person, track: Track, rank: number): void {
  const price = PRICES[track][rank - 1];
  if (!price || !Number.isInteger(rank)) throw refuse(404, 'TIER_NOT_FOUND', 'There is no such rank.');
  const current = person[tierField[track]];
  if (rank < current) throw refuse(409, 'LOWER_TIER', 'You hold a higher rank already.');
  pay(world, person.id, 'superCoins', -price, track === 'vip' ? 'royal_patent' : 'svip_pass');
  holdRank(world, person, track, rank, MONTH_MS);
}

/** Gives a rank for some time, as cards and vouchers do. */
export function holdRank(world: World, person: Person, track: Track, rank: number, lengthMs: number): void {
  const isSame = person[tierField[track]] === rank;
  const from = isSame ? membershipOf(world, person, track).until : world.now();
  const membership = { reached: rank, until: from + lengthMs };
  memberships(world).set(`${track} ${person.id}`, membership);
  changeLooks(world, person, { [tierField[track]]: rank });
  world.clock.after(membership.until - world.now(), () => {
    if (memberships(world).get(`${track} ${person.id}`) !== membership) return;
    changeLooks(world, person, { [tierField[track]]: 0 });
    takeOffEnded(world, person);
  });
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
