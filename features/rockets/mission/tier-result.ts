/*
 * Builds the leaderboard result of one tier from the room's status. If the status has settled
 * winners for the tier, their recorded amounts are used; otherwise today's contributors are ranked
 * in the order given and the pool is split between them. Both paths return the same shape, so the
 * caller needn't know which one was taken.
 */
import { listOf } from '@/lib/api/json';
import type { RocketLeaderboardResult, RocketReward, RocketStatus } from '@/shared/wire/room-activity';
import { nameOfGiver, placesOf, prizesAt, settledWinners, sharesOf, tierNameOf } from '../board/board-rules';

/**
 * A frame for 3 days becomes `frame (3d)`.
 */
const inWords = (items: RocketReward[]) => items.map(({ slot, days }) => `${slot} (${days}d)`);

/** The ranking of a tier: what was paid out or, before its launch, equal shares of the pool. */
export function buildTierLeaderboardResult(status: RocketStatus, tierIndex: number): RocketLeaderboardResult {
  const tier = tierIndex + 1;
  const record = status.tiers?.[tierIndex];
  const coinPool = record?.coinPool ?? 0;
  const common = { tier, tierName: tierNameOf(tier, record), coinPool };

  // Winners are looked up by the tier's number from 1, the record by its index from 0.
  const settled = settledWinners(status, tier);
  // A recorded total of 0 is replaced by the pool, hence `||` and not `??`.
  if (settled)
    return {
      ...common,
      totalCoinsDistributed: settled.total || coinPool,
      numRecipients: settled.numRecipients,
      participants: settled.entries.map((entry) => ({ ...entry, rewards: inWords(entry.rewardItems) })),
    };

  const givers = listOf(status.topContributors);
  // With 12 givers and 10 places, 10 are paid.
  const numRecipients = Math.min(placesOf(record), givers.length);
  const shareAt = sharesOf(coinPool, numRecipients);
  // Givers beyond the paid places stay in the list with 0 coins.
  return {
    ...common,
    totalCoinsDistributed: coinPool,
    numRecipients,
    participants: givers.map((giver, place) => {
      // Without a record for the tier there are no prizes to list.
      const rewardItems = record ? prizesAt(record, place) : [];
      return {
        rank: place + 1,
        userId: giver.userId,
        userName: nameOfGiver(giver),
        avatarUrl: giver.avatarUrl ?? null,
        coinsSpent: giver.coinsSpent ?? 0,
        coinsWon: place < numRecipients ? shareAt(place) : 0,
        rewardItems,
        rewards: inWords(rewardItems),
      };
    }),
  };
}
