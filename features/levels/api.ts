// REST calls for levels: the user's progress, the rewards of milestones, and their claims.
import { apiFetch } from '@/lib/api/client';
import { claimOnce } from '@/lib/api/deeds';
import { getRecord } from '@/lib/api/methods';
import type { LevelRewards, LevelTrack, MilestoneClaim, Progression } from '@/shared/wire/progression';

/**
 * Pass the query's signal: only then does an invalidation start a new request
 * instead of sharing the running one.
 */
export const getProgression = ({ signal }: { signal?: AbortSignal } = {}) =>
  getRecord<Progression>('/me/progression', { signal });

export const getLevelRewards = () => apiFetch<LevelRewards>('/levels/rewards');

export const claimMilestone = (track: LevelTrack, level: number, customId?: string) =>
  claimOnce<MilestoneClaim>('/progression/claim-milestone', { track, level, ...(customId && { customId }) });
