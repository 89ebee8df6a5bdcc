import { apiFetch } from '@/lib/api-client';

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
