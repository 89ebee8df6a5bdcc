// The chest, and the vouchers that games give.

import { apiFetch, apiPath } from '@/lib/api-client';
import { post, postOnce } from '@/lib/api-methods';
import type { ChestOpening, ChestPrize, ChestTier, SvipVoucher } from '@/shared/wire/minigames';

/** Paid once for each key: a second answer brings the same prize. */
export const openTierMysteryBox = async (tier: ChestTier, key: string) =>
  postOnce<ChestPrize>(key, '/games/mystery-box/open', { tier });

export const getMysteryBoxHistory = async (limit = 10) =>
  apiFetch<{ opens?: ChestOpening[] }>(apiPath`/games/mystery-box/history/me?limit=${limit}`);

export const getDrawState = () => apiFetch<{ svipVouchers?: SvipVoucher[] }>('/games/draw/state');

/** By its place among the user's vouchers. */
export const activateSvipVoucher = async (voucherIndex: number) =>
  post<{ activatedTier: number; daysGranted: number }>('/games/svip-voucher/activate', { voucherIndex });
