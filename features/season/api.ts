// REST calls for the season pass: current season, the user's progress, rewards and the premium pass.
import { apiFetch } from '@/lib/api/client';
import { claimOnce, doOnce } from '@/lib/api/deeds';
import { getRecord, postOnce } from '@/lib/api/methods';
import { t } from '@/lib/i18n/i18n';
import type { SeasonAnswer, SeasonProgress, SeasonTrack } from '@/shared/wire/season';

/**
 * Pass the query's signal: only then does an invalidation start a new request
 * instead of sharing the running one.
 */
interface Load {
  signal?: AbortSignal;
}

export const getCurrentSeason = ({ signal }: Load = {}) =>
  apiFetch<SeasonAnswer>('/season/current', { signal });

export const getMySeasonProgress = ({ signal }: Load = {}) =>
  getRecord<SeasonProgress>('/season/me', {
    signal,
    like: { claims: [], quests: [{ name: '', eventKind: '' }] },
  });

export const claimSeasonReward = (seasonId: string, tier: number, track: SeasonTrack) =>
  claimOnce<{ grantSummary?: string }>('/season/claim', { seasonId, tier, track });

export const purchaseSeasonPremium = (seasonId: string) =>
  doOnce({
    name: `season pass ${seasonId}`,
    mayRepeat: 'idempotent',
    send: (key) => postOnce<unknown>(key, '/season/premium', { seasonId, currency: 'superCoins' }),
    findResult: async () => (await getMySeasonProgress()).premium || undefined,
    noticeTitle: t('season:title'),
  });
