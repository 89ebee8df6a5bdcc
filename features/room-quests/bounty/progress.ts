import { GENIE_BOUNTY_TIERS } from '@/features/rooms/api';
import type { GeniesBounty, GenieTier } from '@/shared/wire/room-activity';

export type BountyStatus = Partial<GeniesBounty>;

const TOP_LEVEL = 20;

export const ladderOf = (status: BountyStatus): GenieTier[] =>
  status.tiers?.length ? status.tiers : GENIE_BOUNTY_TIERS;

/** The next tier for the room; null if it has reached the last one. */
export function nextTierOf(status: BountyStatus): GenieTier | null {
  const level = status.achievedLevel ?? 0;
  if (status.nextTier?.level) return status.nextTier;
  if (level >= TOP_LEVEL) return null;
  return ladderOf(status).find((tier) => tier.level === level + 1) ?? null;
}
