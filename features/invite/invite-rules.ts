// Steps, badges and texts of the invite screen.

import { listOf } from '@/lib/api/json';
import { RECRUITER_REWARDS } from '@/shared/recruiter-rewards';
import type { InvitedFriend, InviteSummary } from '@/shared/wire/invites';
import type { IconName } from '@/ui/icon';
import { hues } from '@/ui/theme';

export const STEPS: { icon: IconName; title: string; note?: string; gold: number }[] = [
  {
    icon: 'phone-portrait',
    title: 'Friend Installs & Binds Code',
    note: 'Friend gets 50,000 Gold + 7D Frame',
    gold: 750_000,
  },
  { icon: 'mic', title: 'Friend Enters Any Voice Room', gold: 750_000 },
  { icon: 'card', title: 'Friend Recharges First Time', gold: 100_000 },
  { icon: 'shield', title: 'Friend Reaches Level 30', gold: 300_000 },
  { icon: 'shield', title: 'Friend Reaches Level 40', gold: 400_000 },
  { icon: 'trophy', title: 'Friend Reaches Level 50', gold: 500_000 },
];

export const GOLD_PER_FRIEND = STEPS.reduce((sum, { gold }) => sum + gold, 0);

const MILESTONE_LOOKS: Record<number, { icon: IconName; color: string }> = {
  1: { icon: 'shield-checkmark', color: hues.emerald[500] },
  3: { icon: 'sparkles', color: hues.purple[500] },
  5: { icon: 'car-sport', color: hues.sky[400] },
  10: { icon: 'ribbon', color: hues.amber[500] },
  25: { icon: 'trophy', color: hues.gold.pure },
};

export const badgeOf = (count: number): { label: string; icon: IconName; color: string } => ({
  label: RECRUITER_REWARDS.find((one) => one.count === count)?.reward ?? 'Reward',
  ...(MILESTONE_LOOKS[count] ?? { icon: 'gift', color: hues.gold.pure }),
});

/** Replaces missing fields by their defaults. An empty list stays empty. */
export const withDefaults = (record?: InviteSummary | null) => ({
  totalInvited: record?.totalInvited ?? 0,
  monthlyCount: record?.monthlyCount ?? 0,
  monthlyCap: record?.monthlyCap ?? 10,
  claimedMilestones: listOf(record?.claimedMilestones),
  milestones: Array.isArray(record?.recruiterMilestones) ? record.recruiterMilestones : RECRUITER_REWARDS,
  invites: listOf(record?.invites),
});

/** "25k", "1.5M". */
export const shortGold = (gold: number): string =>
  gold >= 1_000_000 ? `${gold / 1_000_000}M` : `${gold / 1_000}k`;

export interface Chip {
  text: string;
  look: 'reached' | 'pending' | 'paid';
}

/** The steps that a friend has completed or still has to do. Some only appear once completed. */
export function chipsOf(friend: Partial<InvitedFriend>): Chip[] {
  const level = Math.max(friend.blueLevel ?? 1, friend.pinkLevel ?? 1, friend.accountLevel ?? 1);
  const reached = (text: string): Chip => ({ text: `✓ ${text}`, look: 'reached' });
  const pending = (text: string): Chip => ({ text: `${text} Pending`, look: 'pending' });
  return [
    reached('Bound (+750k)'),
    friend.roomJoinRewarded ? reached('Room (+750k)') : pending('Room'),
    ...(friend.rechargeRewarded ? [{ text: '✓ 1st Recharge (+100k)', look: 'paid' } as const] : []),
    friend.level30Rewarded || level >= 30 ? reached('Lv 30 (+300k)') : pending('Lv 30'),
    ...(friend.level40Rewarded || level >= 40 ? [reached('Lv 40 (+400k)')] : []),
    ...(friend.level50Rewarded || level >= 50 ? [reached('Lv 50 (+500k)')] : []),
  ];
}
