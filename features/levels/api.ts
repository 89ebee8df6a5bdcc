// Levels: how far the user has climbed, what every fifth level brings, and claiming it.
import { apiFetch } from '@/lib/api/client';
import { claimOnce } from '@/lib/api/deeds';
import { getRecord } from '@/lib/api/methods';
import type { LevelRewards, LevelTrack, MilestoneClaim, Progression } from '@/shared/wire/progression';

/** With the signal of its query a load is shared by nobody: after a claim it begins anew. */
export const getProgression = ({ signal }: { signal?: AbortSignal } = {}) =>
  getRecord<Progression>('/me/progression', { signal });

export const getLevelRewards = () => apiFetch<LevelRewards>('/levels/rewards');

export const claimMilestone = (track: LevelTrack, level: number, customId?: string) =>
  claimOnce<MilestoneClaim>('/progression/claim-milestone', { track, level, ...(customId && { customId }) });
