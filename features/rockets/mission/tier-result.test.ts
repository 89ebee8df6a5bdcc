/*
 * Checks the ranking of a tier in both of its states: shares estimated from today's contributors
 * before a launch, and the recorded winners after it.
 */
import { FALLBACK_TIERS } from '@/shared/room-rocket';
import { buildTierLeaderboardResult } from './tier-result';

/**
 * A status with one tier that has a pool of 100 and pays at most 10 places.
 */
const status = (givers: number, coinPool = 100) => ({
  unlockedTier: 0,
  fuelPercent: 0,
  tiers: [{ ...FALLBACK_TIERS[0]!, coinPool, cap: 10 }],
  topContributors: Array.from({ length: givers }, (_, i) => ({ userId: `user-${i}` })),
  roomContributors: [],
});

// For 7 givers, 100 / 7 gives 14 each, and the remaining 2 go to the first. For 12, only the first
// 10 are paid.
test.each([
  [7, [16, 14, 14, 14, 14, 14, 14]],
  [12, [10, 10, 10, 10, 10, 10, 10, 10, 10, 10, 0, 0]],
])(
  'splits the whole pool between %i contributors, at most 10, and gives prizes to the first 3',
  (givers, gold) => {
    const { participants = [] } = buildTierLeaderboardResult(status(givers), 0);
    expect(participants.map(({ coinsWon }) => coinsWon)).toEqual(gold);
    expect(participants[0]!.rewards).toEqual(['frame (3d)', 'bubble (3d)', 'ride (3d)']);
    expect(participants[3]!.rewards).toEqual([]);
  },
);

test('shows the whole pool for a launch that paid nothing', () => {
  // A recorded winner with 0 coins makes the launch count as settled, yet the total falls back to
  // the pool.
  const tierHistory = [{ tier: 1, winners: [{ userId: 'somebody', coinsWon: 0 }] }];
  expect(buildTierLeaderboardResult({ ...status(3), tierHistory }, 0)).toMatchObject({
    numRecipients: 0,
    totalCoinsDistributed: 100,
  });
});
