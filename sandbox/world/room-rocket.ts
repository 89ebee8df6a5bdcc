// The rocket of a room: a day's gifts fuel it through five tiers, and each launch rewards those who gave.
import type { RocketContributor, RocketStatus, RocketWinner } from '@/shared/wire/room-activity';
import { shownTo } from './anonymity';
import { announceEverywhere } from './banners';
import type { Room } from './records';
import { dayStart, giftedSince, giversOf } from './room-gifts';
import { onRoom } from './room-happenings';
import { pay } from './wallets';
import { type World, worldState } from './world';

const LAUNCH_MS = 13_000;
const HOUR_MS = 3_600_000;
/** A banner tells the value in rupees. */
const COINS_PER_RUPEE = 100;

const TIERS = [
  {
    target: 1_000_000,
    places: 10,
    top: [80_000, 60_000, 40_000],
    audience: [1_000, 10_000],
    days: [3, 2, 1],
  },
  {
    target: 2_500_000,
    places: 10,
    top: [170_000, 125_000, 85_000],
    audience: [2_100, 21_000],
    days: [7, 3, 1],
  },
  {
    target: 5_000_000,
    places: 15,
    top: [240_000, 180_000, 120_000],
    audience: [3_000, 30_000],
    days: [15, 7, 3],
    pinHours: 0.5,
  },
  {
    target: 10_000_000,
    places: 15,
    top: [340_000, 260_000, 170_000],
    audience: [4_300, 43_000],
    days: [30, 15, 7],
    pinHours: 1,
    eliteHours: 24,
  },
  {
    target: 20_000_000,
    places: 15,
    top: [640_000, 480_000, 320_000],
    audience: [8_000, 80_000],
    days: [30, 15, 7],
    pinHours: 1,
    eliteHours: 24,
  },
];

interface Flight {
  /** Fuel counts from here: midnight, or the last reset. */
  since: number;
  history: { tier: number; winners: RocketWinner[] }[];
}

const flights = worldState(() => new Map<string, Flight>());

function flightOf(world: World, room: Room): Flight {
  const today = dayStart(world.now());
  const held = flights(world).get(room.id);
  if (held && held.since >= today) return held;
  const flight = { since: today, history: [] };
  flights(world).set(room.id, flight);
  return flight;
}

export function resetRocket(world: World, room: Room): void {
  flights(world).set(room.id, { since: world.now() + 1, history: [] });
  world.broadcast(room.id, 'ROCKET_PROGRESS_UPDATED', rocketOf(world, room), { numbered: false });
}

export function rocketOf(world: World, room: Room): RocketStatus {
  const { since, history } = flightOf(world, room);
  const fuel = giftedSince(world, room, since);
  const next = TIERS[history.length];
  const contributors = giversOf(world, room, since).flatMap(
    ({ userId, coins }, index): RocketContributor[] => {
      const person = world.people.get(userId);
      if (!person) return [];
      const { displayName: userName, avatarUrl, avatarFrame } = shownTo(person);
      return [{ rank: index + 1, userId, userName, avatarUrl, avatarFrame, coinsSpent: coins }];
    },
  );
  return {
    roomId: room.id,
    unlockedTier: history.length,
    fuelPercent: next ? Math.min(100, Math.floor((fuel / next.target) * 1000) / 10) : 100,
    tierHistory: history,
    topContributors: contributors.slice(0, 10),
    roomContributors: contributors.slice(0, 50),
    totalCoinsToday: fuel,
  };
}

function winnersOf(world: World, room: Room, tier: number): RocketWinner[] {
  const { places, top, audience, days } = TIERS[tier - 1]!;
  const [least = 0, most = 0] = audience;
  return giversOf(world, room, flightOf(world, room).since)
    .slice(0, places)
    .map(({ userId, coins }, index): RocketWinner => {
      const giver = world.people.get(userId);
      const person = giver && shownTo(giver);
      const gold = top[index] ?? Math.round(least + Math.random() * (most - least));
      const lasts = days[index];
      const keys = {
        frame: `rocket_${tier}_avatar_frame`,
        bubble: `rocket_${tier}_chat_bubble`,
        ride: `store_ride_${tier + 7}`,
      };
      return {
        rank: index + 1,
        userId,
        userName: person?.displayName,
        avatarUrl: person?.avatarUrl ?? null,
        coinsGifted: coins,
        coinsWon: gold,
        expWon: top[index] ?? 0,
        rewards: lasts
          ? (['frame', 'bubble', 'ride'] as const).map((slot) => ({ slot, key: keys[slot], days: lasts }))
          : [],
      };
    });
}

function launch(world: World, room: Room) {
  const flight = flightOf(world, room);
  const tier = flight.history.length + 1;
  const { pinHours = 0, eliteHours = 0 } = TIERS[tier - 1]!;
  const winners = winnersOf(world, room, tier);
  flight.history.push({ tier, winners });
  for (const { userId, coinsWon = 0 } of winners) pay(world, userId, 'goldCoins', coinsWon, 'rocket_reward');
  if (pinHours) room.pagePinnedUntil = world.now() + pinHours * HOUR_MS;
  if (eliteHours) room.eliteTagUntil = world.now() + eliteHours * HOUR_MS;

  const tierName = `Tier ${tier} Rocket`;
  const effectSeq = world.now();
  const total = winners.reduce((sum, { coinsWon = 0 }) => sum + coinsWon, 0);
  const launched = { tier, tierName, effectSeq, durationMs: LAUNCH_MS, iconAsset: null, launchAsset: null };
  world.broadcast(room.id, 'ROCKET_LAUNCH_TRIGGERED', launched, { numbered: false });
  world.broadcast(
    room.id,
    'ROCKET_LEADERBOARD_RESULT',
    {
      tier,
      tierName,
      effectSeq,
      coinPool: total,
      totalCoinsDistributed: total,
      numRecipients: winners.length,
      participants: winners.map(({ coinsGifted, rewards = [], ...winner }) => ({
        ...winner,
        coinsSpent: coinsGifted,
        rewards: rewards.map(({ slot, days }) => `${slot} (${days}d)`),
        rewardItems: rewards,
      })),
    },
    { numbered: false },
  );
  announceEverywhere(world, 'GLOBAL_ROCKET_MARQUEE', {
    topGifterName: winners[0]?.userName,
    tier,
    inrEstimate: Math.round(TIERS[tier - 1]!.target / COINS_PER_RUPEE),
    roomName: room.name,
    roomId: room.id,
  });
}

onRoom('gifted', (world, room) => {
  const { since, history } = flightOf(world, room);
  const fuel = giftedSince(world, room, since);
  while (fuel >= (TIERS[history.length]?.target ?? Number.POSITIVE_INFINITY)) launch(world, room);
  world.broadcast(room.id, 'ROCKET_PROGRESS_UPDATED', rocketOf(world, room), { numbered: false });
});
