// REST calls for the promotion in which users win prizes for posts about Tavrio on other platforms.
import { apiFetch } from '@/lib/api/client';
import { getList, getRecord, post } from '@/lib/api/methods';
import type { ShareLeaderboard, SharePlatform, ShareSubmission } from '@/shared/wire/share-promo';

export const getSharePromoStatus = () => apiFetch<{ phase?: string }>('/share-promo/status');

export const getSharePromoLeaderboard = () =>
  getRecord<ShareLeaderboard>('/share-promo/leaderboard', { like: { top10: [{ posts: [{ url: '' }] }] } });

export const getMyShareSubmissions = () => getList<ShareSubmission>('/share-promo/my-submissions');

export const submitSharePost = (body: { platform: SharePlatform; url: string }) =>
  post('/share-promo/submit', body);
