// The rankings of a room's rocket: what was paid out or, before a launch, a projection from today's gifts.

import { listOf } from '@/lib/api/json';
import { formatNumber } from '@/lib/formatters';
import type {
  RocketContributor,
  RocketLeaderboardResult,
  RocketPrize,
  RocketReward,
  RocketStatus,
  RocketTier,
} from '@/shared/wire/room-activity';

const SLOTS: readonly RocketPrize[] = ['frame', 'bubble', 'ride'];
const USUAL_PLACES = 10;

export interface RocketBoardEntry {
  rank: number;
  userId: string;
  userName?: string;
  avatarUrl?: string | null;
  coinsSpent?: number;
  coinsWon?: number;
  expWon: number;
  /** True once it was paid out. Until then the amounts are a projection. */
  isSettled: boolean;
  rewardItems?: RocketReward[];
}

export interface RocketTierBoard {
  tierName: string;
  totalDistributed: number;
  /** How many places receive gold. */
  numRecipients: number;
  isSettled: boolean;
  participants: RocketBoardEntry[];
}

export interface MyRocketStanding {
  rank: number | null;
  coinsSpent: number;
  coinsWon: number;
  isSettled: boolean;
  label: 'Your Contribution' | 'Not on Leaderboard' | 'You Won' | 'Projected Win';
}

export const nameOfGiver = ({ userId, userName }: { userId: string; userName?: string }): string =>
  userName || `User ${userId.slice(-4)}`;

export const tierNameOf = (tier: number, record?: RocketTier): string =>
  record?.name || `Tier ${tier} Rocket`;

/** How many places win gold. */
export const placesOf = (record?: RocketTier): number => record?.cap || USUAL_PLACES;

/** How many days the first three may wear a prize. The fallback is 3, 2 and 1. */
const daysAt = (days: number[] | undefined, place: number): number => days?.[place] || 3 - place;

/** The frame, bubble and ride that a place wins. `place` counts from 0. Only the first three win any. */
export const prizesAt = ({ rewards }: RocketTier, place: number): RocketReward[] =>
  rewards && place < 3
    ? SLOTS.map((slot) => ({ slot, key: rewards[slot]?.key ?? '', days: daysAt(rewards[slot]?.days, place) }))
    : [];

/** Splits a pool equally. The first place also gets the remainder. */
export function sharesOf(pool: number, places: number): (place: number) => number {
  if (places === 0) return () => 0;
  const share = Math.floor(pool / places);
  return (place) => (place === 0 ? pool - share * (places - 1) : share);
}

const sum = (amounts: (number | undefined)[]) => amounts.reduce<number>((all, one = 0) => all + one, 0);

/** What was paid out for a tier today; null if it wasn't launched. */
export function settledWinners(status: RocketStatus | null | undefined, tier: number) {
  const winners = listOf(listOf(status?.tierHistory).find((launch) => launch.tier === tier)?.winners);
  if (winners.length === 0) return null;
  const entries = winners.map((winner, place) => ({
    rank: winner.rank || place + 1,
    userId: winner.userId,
    userName: nameOfGiver(winner),
    avatarUrl: winner.avatarUrl ?? null,
    coinsSpent: winner.coinsGifted ?? 0,
    coinsWon: winner.coinsWon ?? 0,
    rewardItems: listOf(winner.rewards).map(({ slot, key, days }) => ({ slot, key, days })),
  }));
  return {
    winners,
    entries,
    total: sum(entries.map(({ coinsWon }) => coinsWon)),
    numRecipients: entries.filter(({ coinsWon }) => coinsWon > 0).length,
  };
}

export function contributorsOf(
  status: RocketStatus | null | undefined,
  result?: RocketLeaderboardResult | null,
): RocketContributor[] {
  if (status?.roomContributors?.length) return status.roomContributors;
  if (status?.topContributors?.length) return status.topContributors;
  return listOf(result?.participants).map(({ userId, userName, avatarUrl, coinsSpent }) => ({
    userId,
    userName,
    avatarUrl,
    coinsSpent,
  }));
}

interface BoardSource {
  /** From 1 to 5. */
  tier: number;
  status?: RocketStatus | null;
  result?: RocketLeaderboardResult | null;
}

const isAmongFirst = (rank: number | undefined): rank is number =>
  rank !== undefined && rank >= 1 && rank <= 3;

export function buildRocketTierBoard({ tier, status, result }: BoardSource): RocketTierBoard {
  const record = status?.tiers?.[tier - 1];
  const resultOfTier = result?.tier === tier ? result : null;
  const tierName = tierNameOf(tier, record);
  const pool = record?.coinPool || resultOfTier?.coinPool || 0;

  const settled = settledWinners(status, tier);
  if (settled) {
    const { winners, entries, total, numRecipients } = settled;
    const participants = entries.map((entry, place) => {
      const { rank, expWon } = winners[place]!;
      const tableExp = isAmongFirst(rank) ? record?.rewardTable?.top3?.[rank - 1]?.exp : 0;
      return { ...entry, expWon: expWon ?? tableExp ?? 0, isSettled: true };
    });
    return { tierName, totalDistributed: total || pool, numRecipients, isSettled: true, participants };
  }
  // The status knows everything that was paid out. If it has no winners, `result` is just a projection.
  if (!status && resultOfTier?.participants?.length) {
    const { participants, rewardTable } = resultOfTier;
    return {
      tierName: resultOfTier.tierName || tierName,
      totalDistributed: resultOfTier.totalCoinsDistributed ?? 0,
      numRecipients: resultOfTier.numRecipients ?? 0,
      isSettled: true,
      participants: participants.map((entry) => {
        const tableExp = isAmongFirst(entry.rank) ? rewardTable?.top3?.[entry.rank - 1]?.exp : 0;
        return { ...entry, expWon: entry.expWon ?? tableExp ?? 0, isSettled: true };
      }),
    };
  }
  return { tierName, ...projected(listOf(status?.topContributors), pool, record) };
}

function projected(
  contributors: RocketContributor[],
  pool: number,
  record?: RocketTier,
): Omit<RocketTierBoard, 'tierName'> {
  const places = placesOf(record);
  const numRecipients = Math.min(places, contributors.length);
  const shareAt = sharesOf(pool, numRecipients);
  const { top3, audience } = record?.rewardTable ?? {};
  // The other places will win random amounts, so the projection shows the mean.
  const others = audience && Math.round(((audience.min ?? 0) + (audience.max ?? 0)) / 2);
  const goldAt = (place: number) => {
    if (place < 3) return top3?.[place]?.gold ?? shareAt(place);
    return place < places ? (others ?? shareAt(place)) : 0;
  };
  return {
    totalDistributed: pool,
    numRecipients,
    isSettled: false,
    participants: contributors.map((giver, place) => ({
      rank: place + 1,
      userId: giver.userId,
      userName: nameOfGiver(giver),
      avatarUrl: giver.avatarUrl ?? null,
      coinsSpent: giver.coinsSpent ?? 0,
      coinsWon: goldAt(place),
      expWon: (place < 3 && top3?.[place]?.exp) || 0,
      isSettled: false,
      rewardItems: record ? prizesAt(record, place) : [],
    })),
  };
}

const ABSENT: MyRocketStanding = {
  rank: null,
  coinsSpent: 0,
  coinsWon: 0,
  isSettled: false,
  label: 'Not on Leaderboard',
};

export function standingAmongGivers(contributors: RocketContributor[], userId: string): MyRocketStanding {
  const place = contributors.findIndex((giver) => giver.userId === userId);
  if (place < 0) return ABSENT;
  const { coinsSpent = 0 } = contributors[place]!;
  return { rank: place + 1, coinsSpent, coinsWon: 0, isSettled: false, label: 'Your Contribution' };
}

export function standingOnBoard({ participants }: RocketTierBoard, userId: string): MyRocketStanding {
  const own = participants.find((entry) => entry.userId === userId);
  if (!own) return ABSENT;
  const { rank, coinsSpent = 0, coinsWon = 0, isSettled } = own;
  return { rank, coinsSpent, coinsWon, isSettled, label: isSettled ? 'You Won' : 'Projected Win' };
}

/** "62.5K". The decimal point is the same in every language, so that the amounts of a column line up. */
export function formatRewardAmount(amount: number): string {
  for (const [unit, letter] of [
    [1_000_000, 'M'],
    [1_000, 'K'],
  ] as const)
    if (amount >= unit) return `${(amount / unit).toFixed(amount % unit === 0 ? 0 : 1)}${letter}`;
  return formatNumber(amount);
}
