// Every REST call about ranks, and about the vouchers that come with them.
import { apiFetch, apiPath } from '@/lib/api-client';
import { type PageOptions, patch, post, queryOf } from '@/lib/api-methods';
import type { AristocracyPage } from '@/shared/wire/leaderboard';
import type { ResolvedPerks, VipStatus, VipTiers, VoucherPage } from '@/shared/wire/vip';

export type { AristocracyPage } from '@/shared/wire/leaderboard';
export type {
  ResolvedPerks,
  VipStatus,
  VipTierPrice,
  VipTiers,
  Voucher,
  VoucherPage,
} from '@/shared/wire/vip';

export const getVipStatus = () => apiFetch<VipStatus>('/vip/status');

export const getVipTiers = () => apiFetch<VipTiers>('/vip/tiers');

/** Only this record allows or refuses what a rank brings. */
export const getResolvedPerks = () => apiFetch<ResolvedPerks>('/vip/perks');

/** A Royal Patent of this rank for a month. */
export const purchaseVip = (tier: number) => post('/vip/buy', { tier });

/** An SVIP Pass of this tier for a month. */
export const purchaseSvip = (tier: number) => post('/vip/svip/buy', { tier });

/** Today's free gold, on either track. */
export const claimDailySvipCoins = () => post<{ coinsGranted: number }>('/vip/svip/claim-daily');

/** An id that costs nothing at the user's rank. */
export const claimVipCustomId = (customId: string) =>
  post<{ customId: string }>('/store/custom-id/vip-claim', { customId });

export const getVouchers = ({ cursor, limit, state }: PageOptions & { state?: 'active' } = {}) =>
  apiFetch<VoucherPage>(`/vouchers${queryOf({ cursor, limit, state }) || '?'}`);

/** `body` names the id that a custom-id voucher is turned into. */
export const redeemVoucher = (voucherId: string, body: { customId?: string } = {}) =>
  post(apiPath`/vouchers/${voucherId}/redeem`, body);

/** Who holds a Royal Patent, the highest rank first. */
export const getAristocracyLeaderboard = (limit = 50, cursor?: string | null) =>
  apiFetch<AristocracyPage>(`/leaderboards/aristocracy${queryOf({ limit, cursor }) || '?'}`);

export const toggleAnonymous = (isAnonymous: boolean) => patch('/users/me', { isAnonymous });

/** By VIP tier. */
export const ARISTOCRACY_RANK_NAMES: Record<number, string> = {
  1: 'Leader',
  2: 'Minister',
  3: 'Prince',
  4: 'Noble',
  5: 'Ruler',
  6: 'President',
};
