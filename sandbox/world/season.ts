// The season pass. A season lasts fifteen days from midnight in India; its last two hours are a pause ("gap").
import type { Season, SeasonGap, SeasonProgress, SeasonTrack } from '@/shared/wire/season';
import { refuse } from '../http/refusal';
import { dateKey, dayStart } from './calendar';
import { giveCosmetic } from './cosmetics';
import { countMicTime, onMicTime } from './mic-time';
import { notify } from './notifications';
import type { Person } from './records';
import { onRoom } from './room-happenings';
import { type Deed, MISSIONS, type Mission } from './season-missions';
import { lineUpOf, type Prize, tierAt, tiersOf } from './season-rewards';
import { giveSvipVoucher } from './svip-vouchers';
import { onMoneyMoved, pay, tellBalance, walletOf } from './wallets';
import { type World, worldState } from './world';

const DAY_MS = 86_400_000;
const SEASON_MS = 15 * DAY_MS;
const PAUSE_MS = 2 * 3_600_000;
/** Super coins for the premium pass. */
const PRICE = 4_000_000;
/** The demo world begins this many days into its first season. */
const DAYS_GONE = 6;

interface Pass {
  xp: number;
  premium: boolean;
  /** Tier and track, "3 free". */
  claimed: Set<string>;
  /** By mission: its progress, and for daily missions the day. */
  counts: Map<string, { day: string; value: number }>;
  /** What was already counted today, for missions that count each person or thing once. */
  seen: Set<string>;
}

interface Seasons {
  /** Null if the world has no seasons. */
  firstStart: number | null;
  /** By season and person. */
  passes: Map<string, Pass>;
}

const seasons = worldState((): Seasons => ({ firstStart: null, passes: new Map() }));

interface CurrentSeason {
  number: number;
  endsAt: number;
  nextStart: number;
  isGap: boolean;
}

function seasonIn(world: World): CurrentSeason | null {
  const { firstStart } = seasons(world);
  if (firstStart === null) return null;
  const past = Math.max(0, Math.floor((world.now() - firstStart) / SEASON_MS));
  const nextStart = firstStart + (past + 1) * SEASON_MS;
  const endsAt = nextStart - PAUSE_MS;
  return { number: past + 1, endsAt, nextStart, isGap: world.now() >= endsAt };
}

export function beginSeasons(world: World): void {
  seasons(world).firstStart = dayStart(world.now()) - DAYS_GONE * DAY_MS;
  const follow = (current: CurrentSeason) => {
    world.clock.after(current.endsAt - world.now(), () => deliverUnclaimed(world, current.number));
    world.clock.after(current.nextStart - world.now(), () => {
      for (const userId of new Set([...world.connections.all].map((one) => one.userId)))
        world.pushToUser(userId, { type: 'SEASON_STARTED' });
      follow(seasonIn(world)!);
    });
  };
  follow(seasonIn(world)!);
}

/** The pass of a person. People of the demo world begin with some progress. */
function passOf(world: World, person: Person, number: number): Pass {
  const { passes, firstStart } = seasons(world);
  const key = `${number} ${person.id}`;
  const known = passes.get(key);
  if (known) return known;
  const isOld = number === 1 && person.createdAt < (firstStart ?? 0);
  const pass: Pass = {
    xp: isOld ? 3_800 : 0,
    premium: false,
    claimed: new Set(isOld ? ['1 free', '2 free'] : []),
    counts: new Map(
      isOld
        ? [
            ['season_login', { day: '', value: 5 }],
            ['season_mic', { day: '', value: 46 }],
            ['season_chat', { day: '', value: 58 }],
          ]
        : [],
    ),
    seen: new Set(),
  };
  passes.set(key, pass);
  return pass;
}

function countOf(world: World, pass: Pass, { id, type }: Mission): number {
  const count = pass.counts.get(id);
  return count && (type === 'season' || count.day === dateKey(world.now())) ? count.value : 0;
}

/** Counts something for the missions. With `what`, the same thing counts only once a day. */
export function countDeed(world: World, person: Person, deed: Deed, amount = 1, what?: string): void {
  const current = seasonIn(world);
  if (!current || current.isGap) return;
  const pass = passOf(world, person, current.number);
  const day = dateKey(world.now());
  if (what !== undefined) {
    const key = `${day} ${deed} ${what}`;
    if (pass.seen.has(key)) return;
    pass.seen.add(key);
  }
  for (const mission of MISSIONS) {
    if (mission.deed !== deed) continue;
    const before = countOf(world, pass, mission);
    const value = Math.min(mission.target, before + amount);
    pass.counts.set(mission.id, { day, value });
    if (before < mission.target && value >= mission.target) pass.xp += mission.xp;
  }
}

onRoom('entered', (world, room, user) => countDeed(world, user, 'room', 1, room.id));
onRoom('said', (world, _room, user) => countDeed(world, user, 'chat'));
onRoom('gifted', (world, room, { sender }) => {
  countDeed(world, sender, 'gift');
  if (room.inPk) countDeed(world, sender, 'pk');
});
onMoneyMoved((world, userId, _changes, type) => {
  const deed = ({ gold_purchase: 'recharge', game_buy_in: 'game' } as const)[type];
  const person = world.people.get(userId);
  if (deed && person) countDeed(world, person, deed);
});

onMicTime((world, person, minutes, isHost) => {
  countDeed(world, person, 'mic', minutes);
  if (isHost) countDeed(world, person, 'host', minutes);
});

const gapOf = ({ number, nextStart }: CurrentSeason): SeasonGap => ({
  isGap: true,
  nextSeasonStartsAt: new Date(nextStart).toISOString(),
  previousSeasonNumber: number,
  nextSeasonNumber: number + 1,
});

export const seasonId = (number: number) => `season-${number}`;

export function currentSeason(world: World): { season: Season | null; isGap: boolean; gap?: SeasonGap } {
  const current = seasonIn(world);
  if (!current) throw refuse(404, 'NO_SEASON', 'No season is running.');
  if (current.isGap) return { season: null, isGap: true, gap: gapOf(current) };
  const season: Season = {
    id: seasonId(current.number),
    number: current.number,
    name: `Season ${current.number}: ${lineUpOf(current.number).name}`,
    endsAt: new Date(current.endsAt).toISOString(),
    premiumPrice: PRICE,
    tiers: tiersOf(current.number),
  };
  return { season, isGap: false };
}

export function seasonProgressOf(world: World, person: Person): SeasonProgress {
  const current = seasonIn(world);
  if (!current) return {};
  if (current.isGap) return { isGap: true, gap: gapOf(current) };
  countMicTime(world, person.id);
  countDeed(world, person, 'login', 1, 'today');
  const pass = passOf(world, person, current.number);
  return {
    tier: Math.min(tierAt(pass.xp), tiersOf(current.number).length),
    premium: pass.premium,
    claims: [...pass.claimed].map((key) => {
      const [tier, track] = key.split(' ');
      return { tier: Number(tier), track: track as SeasonTrack };
    }),
    quests: MISSIONS.map((mission) => {
      const currentValue = countOf(world, pass, mission);
      return {
        id: mission.id,
        type: mission.type,
        name: mission.name,
        description: mission.description,
        eventKind: mission.deed,
        currentValue,
        target: mission.target,
        completed: currentValue >= mission.target,
        xpReward: mission.xp,
        isFreePlayer: !mission.isBonus,
      };
    }),
    isGap: false,
  };
}

const COINS = { coins: 'goldCoins', superCoins: 'superCoins', diamonds: 'diamonds' } as const;

function grant(
  world: World,
  userId: string,
  { type, amount = 0, items, itemKey, days, svipTier = 2 }: Prize,
) {
  if (items) for (const item of items) grant(world, userId, item);
  else if (type in COINS) pay(world, userId, COINS[type as keyof typeof COINS], amount, 'season_free');
  else if (type === 'svip_voucher') giveSvipVoucher(world, userId, svipTier, days ?? 1);
  else if (itemKey) giveCosmetic(world, userId, itemKey, 'reward', days);
}

/** The number of the season with this id; throws if it has ended. */
function runningSeason(world: World, id: string): number {
  const current = seasonIn(world);
  if (!current || current.isGap || seasonId(current.number) !== id)
    throw refuse(409, 'SEASON_ENDED', 'This season has ended.');
  return current.number;
}

export function claimTier(world: World, person: Person, id: string, tier: number, track: SeasonTrack): Prize {
  const number = runningSeason(world, id);
  const pass = passOf(world, person, number);
  const row = tiersOf(number).find((one) => one.tier === tier);
  const prize = track === 'free' ? row?.freeReward : row?.premiumReward;
  if (!prize) throw refuse(404, 'NOT_FOUND', 'There is no such reward.');
  if (tierAt(pass.xp) < tier) throw refuse(403, 'TIER_NOT_REACHED', `Reach tier ${tier} to claim this.`);
  if (track === 'premium' && !pass.premium)
    throw refuse(403, 'PREMIUM_REQUIRED', 'Unlock the Premium Pass to claim this.');
  const key = `${tier} ${track}`;
  if (pass.claimed.has(key)) throw refuse(409, 'ALREADY_CLAIMED', 'You already have this reward.');
  pass.claimed.add(key);
  grant(world, person.id, prize);
  return prize;
}

export function buyPremium(world: World, person: Person, id: string): void {
  const number = runningSeason(world, id);
  const pass = passOf(world, person, number);
  if (pass.premium) throw refuse(409, 'ALREADY_OWNED', 'You hold the Premium Pass of this season already.');
  const shortfall = PRICE - walletOf(world, person.id).superCoins;
  if (shortfall > 0)
    throw refuse(402, 'INSUFFICIENT_BALANCE', 'You do not have enough Super Coins.', { shortfall });
  pay(world, person.id, 'superCoins', -PRICE, 'season_pass');
  pass.premium = true;
  // Buying the premium pass late gives the rewards of all tiers reached so far.
  for (const { tier } of tiersOf(number))
    if (tierAt(pass.xp) >= tier) claimTier(world, person, id, tier, 'premium');
}

/** Gives out all rewards that were earned but not claimed, when the season has ended. */
function deliverUnclaimed(world: World, number: number): void {
  for (const [key, pass] of seasons(world).passes) {
    const [season, userId = ''] = key.split(' ');
    if (Number(season) !== number) continue;
    const before = pass.claimed.size;
    for (const { tier, freeReward, premiumReward } of tiersOf(number)) {
      if (tierAt(pass.xp) < tier) break;
      const due: [SeasonTrack, Prize | undefined][] = [['free', freeReward]];
      if (pass.premium) due.push(['premium', premiumReward]);
      for (const [track, prize] of due) {
        if (!prize || pass.claimed.has(`${tier} ${track}`)) continue;
        pass.claimed.add(`${tier} ${track}`);
        grant(world, userId, prize);
      }
    }
    if (pass.claimed.size === before) continue;
    tellBalance(world, userId);
    notify(world, userId, {
      category: 'reward',
      title: `Season ${number} has ended`,
      body: 'The rewards that you had reached and not claimed are yours now.',
    });
  }
}
