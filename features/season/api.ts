// The season pass: what runs, how far the user is, claiming and the premium track.
import { apiFetch } from '@/lib/api/client';
import { claimOnce, doOnce } from '@/lib/api/deeds';
import { getRecord, postOnce } from '@/lib/api/methods';
import { t } from '@/lib/i18n/i18n';
import type { SeasonAnswer, SeasonProgress, SeasonTrack } from '@/shared/wire/season';

/** With the signal of its query a load is shared by nobody: after a claim it begins anew. */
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
    mayRepeat: 'single',
    ask: (key) => postOnce<unknown>(key, '/season/premium', { seasonId, currency: 'superCoins' }),
    look: async () => (await getMySeasonProgress()).premium || undefined,
    called: t('season:title'),
  });
