import { apiFetch } from '@/lib/api/client';
import { claimOnce } from '@/lib/api/deeds';
import type { InviteSummary, MilestoneReward } from '@/shared/wire/invites';

export const getInvites = () => apiFetch<InviteSummary | undefined>('/economy/invites');

export const bindInviteCode = (code: string) => claimOnce('/economy/invites/bind', { code });

export const claimRecruiterMilestone = (count: number) =>
  claimOnce<MilestoneReward | undefined>('/economy/invites/claim-milestone', {
    // Servers read one or the other.
    milestoneCount: count,
    count,
  });

const NO_CODE = '------';

/** Null if the user has no code yet. */
export const ownCodeOf = (record?: { inviteCode?: string | null } | null): string | null =>
  record?.inviteCode && record.inviteCode !== NO_CODE ? record.inviteCode : null;
