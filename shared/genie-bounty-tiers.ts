// Rewards for a room's owner and partners, by the value of the room's gifts in a week.
import type { GenieTier } from './wire/room-activity';

const POOL_SHARE_PERCENT = 15;

const tier = (
  level: number,
  targetTurnover: number,
  maxPartners: number,
  partnerCoinReward: number,
): GenieTier => {
  const totalMaxRewardPool = (targetTurnover / 100) * POOL_SHARE_PERCENT;
  const ownerCoinReward = totalMaxRewardPool - maxPartners * partnerCoinReward;
  return { level, targetTurnover, maxPartners, partnerCoinReward, ownerCoinReward, totalMaxRewardPool };
};

/** Lowest first. The owner gets what the partners' rewards leave of the pool. */
export const GENIE_BOUNTY_TIERS: GenieTier[] = [
  tier(1, 1_000_000, 2, 18_000),
  tier(2, 1_500_000, 2, 27_500),
  tier(3, 2_500_000, 3, 30_000),
  tier(4, 4_000_000, 3, 47_500),
  tier(5, 6_000_000, 4, 55_000),
  tier(6, 9_000_000, 4, 80_000),
  tier(7, 13_000_000, 5, 92_500),
  tier(8, 18_000_000, 5, 130_000),
  tier(9, 25_000_000, 6, 150_000),
  tier(10, 35_000_000, 6, 210_000),
  tier(11, 50_000_000, 7, 255_000),
  tier(12, 70_000_000, 7, 360_000),
  tier(13, 100_000_000, 8, 450_000),
  tier(14, 140_000_000, 8, 625_000),
  tier(15, 190_000_000, 9, 750_000),
  tier(16, 250_000_000, 9, 1_000_000),
  tier(17, 320_000_000, 10, 1_150_000),
  tier(18, 400_000_000, 10, 1_450_000),
  tier(19, 450_000_000, 12, 1_350_000),
  tier(20, 500_000_000, 12, 1_500_000),
];
