/*
 * Combines a status with the list of milestones into rows that say what is unlocked and what is
 * claimed. A missing or empty list is replaced by the shared one, and without a status the fuel
 * counts as 0.
 */
import { SUPER_ROCKET_MILESTONES } from '@/shared/super-rocket';
import type { SuperRocketMilestone, SuperRocketStatus } from '@/shared/wire/room-activity';

export interface MilestoneState {
  row: SuperRocketMilestone;
  isUnlocked: boolean;
  /**
   * Taken from the user's claims alone, so it doesn't depend on isUnlocked.
   */
  isClaimed: boolean;
}

/** A completed milestone stays unlocked, even if less fuel is reported later. */
export function milestonesOf(status: Partial<SuperRocketStatus> = {}): MilestoneState[] {
  const { fuel = 0, milestones, completedMilestones, userClaimedMilestones } = status;
  const completed = new Set(completedMilestones);
  const claimed = new Set(userClaimedMilestones);
  return (milestones?.length ? milestones : SUPER_ROCKET_MILESTONES).map((row) => ({
    row,
    isUnlocked: fuel >= row.milestone || completed.has(row.milestone),
    isClaimed: claimed.has(row.milestone),
  }));
}
