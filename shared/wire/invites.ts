// Friends who joined with a user's invitation code, and the rewards for it.

export interface RecruiterMilestone {
  count: number;
  gold: number;
}

export interface InvitedFriend {
  id?: string;
  inviteeId: string;
  displayName?: string;
  avatarUrl?: string | null;
  avatarFrame?: string | null;
  blueLevel?: number;
  pinkLevel?: number;
  accountLevel?: number;
  createdAt?: string;
  totalEarnedGold: number;
  roomJoinRewarded?: boolean;
  rechargeRewarded?: boolean;
  level30Rewarded?: boolean;
  level40Rewarded?: boolean;
  level50Rewarded?: boolean;
}

export interface InviteSummary {
  /** "------" if the user has no code yet. */
  inviteCode?: string | null;
  totalInvited?: number | null;
  /** Friends who were rewarded this month, and the limit per month. */
  monthlyCount?: number | null;
  monthlyCap?: number | null;
  claimedMilestones?: number[] | null;
  recruiterMilestones?: RecruiterMilestone[] | null;
  invites?: InvitedFriend[] | null;
}

export interface MilestoneReward {
  grantedGold?: number;
  granted?: number;
  grantedReward?: string;
  reward?: { label?: string };
}
