import { apiFetch } from '@/lib/api-client';
import type { AristocracyPage } from '@/shared/wire/leaderboard';

export interface VipStatus {
  /** 0 or absent: none. */
  vipTier?: number;
  svipTier?: number;
  isVipActive?: boolean;
  isSvipActive?: boolean;
  /** May be anonymous whatever the tiers. */
  hasAnonymous?: boolean;
  isAnonymous?: boolean;
}

export const getVipStatus = () => apiFetch<VipStatus>('/vip/status');

export const toggleAnonymous = (isAnonymous: boolean) =>
  apiFetch('/users/me', { method: 'PATCH', body: { isAnonymous } });

/** By VIP tier. */
export const ARISTOCRACY_RANK_NAMES: Record<number, string> = {
  1: 'Leader',
  2: 'Minister',
  3: 'Prince',
  4: 'Noble',
  5: 'Ruler',
  6: 'President',
};

/** Who holds a Royal Patent, the highest rank first. */
export function getAristocracyLeaderboard(limit = 50, cursor?: string | null): Promise<AristocracyPage> {
  const next = cursor ? `&cursor=${encodeURIComponent(cursor)}` : '';
  return apiFetch<AristocracyPage>(`/leaderboards/aristocracy?limit=${limit}${next}`);
}
