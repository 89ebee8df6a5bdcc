// The season pass: what runs, how far the user is, claiming and the premium track.
import { apiFetch } from '@/lib/api-client';
import { post } from '@/lib/api-methods';
import type { SeasonAnswer, SeasonProgress, SeasonTrack } from '@/shared/wire/season';

/** With the signal of its query a load is shared by nobody: after a claim it begins anew. */
interface Load {
  signal?: AbortSignal;
}

export const getCurrentSeason = ({ signal }: Load = {}) =>
  apiFetch<SeasonAnswer>('/season/current', { signal });

export const getMySeasonProgress = ({ signal }: Load = {}) =>
  apiFetch<SeasonProgress>('/season/me', { signal });

export const claimSeasonReward = (seasonId: string, tier: number, track: SeasonTrack) =>
  post<{ grantSummary?: string }>('/season/claim', { seasonId, tier, track });

export const purchaseSeasonPremium = (seasonId: string) =>
  post('/season/premium', { seasonId, currency: 'superCoins' });
