// REST calls for the two memberships and their vouchers. A Royal Patent ("VIP", "aristocracy") has six ranks and opens
// the court with its daily tasks, the "decrees". SVIP has ten tiers.
import { apiFetch, apiPath } from '@/lib/api/client';
import { claimOnce } from '@/lib/api/deeds';
import { getPage, getRecord, type PageOptions, patch, post, postOnce, queryOf } from '@/lib/api/methods';
import { keysOf } from '@/lib/query-keys';
import type { CoronationCursor, CoronationEntry, CourtOverview } from '@/shared/wire/court';
import type { AristocracyPage } from '@/shared/wire/leaderboard';
import type { ResolvedPerks, VipStatus, VipTiers, Voucher } from '@/shared/wire/vip';

export type {
  ResolvedPerks,
  VipStatus,
  VipTierPrice,
  VipTiers,
  Voucher,
  VoucherPage,
} from '@/shared/wire/vip';
export { ARISTOCRACY_RANK_NAMES } from './perks';

/**
 * Pass the query's signal: only then does an invalidation start a new request instead of sharing the running
 * one.
 */
export const getVipStatus = ({ signal }: { signal?: AbortSignal } = {}) =>
  getRecord<VipStatus>('/vip/status', { signal });

export const getVipTiers = () => apiFetch<VipTiers>('/vip/tiers');

/** Only this record decides which perks the user really has. */
export const getResolvedPerks = () => apiFetch<ResolvedPerks>('/vip/perks');

/** Buys a Royal Patent of this rank for a month. */
export const purchaseVip = (tier: number, key: string) => postOnce(key, '/vip/buy', { tier });

/** Buys an SVIP Pass of this tier for a month. */
export const purchaseSvip = (tier: number, key: string) => postOnce(key, '/vip/svip/buy', { tier });

/** Claims today's free gold, for either membership. */
export const claimDailySvipCoins = () => claimOnce<{ coinsGranted: number }>('/vip/svip/claim-daily');

/** Claims a custom ID that is free with the user's rank. */
export const claimVipCustomId = (customId: string) =>
  claimOnce<{ customId: string }>('/store/custom-id/vip-claim', { customId });

export const getVouchers = ({ cursor, limit, state }: PageOptions & { state?: 'active' } = {}) =>
  getPage<Voucher>(`/vouchers${queryOf({ cursor, limit, state }) || '?'}`);

/** A voucher for a custom ID needs the wanted ID in `body`. */
export const redeemVoucher = (voucherId: string, body: { customId?: string } = {}) =>
  claimOnce(apiPath`/vouchers/${voucherId}/redeem`, body);

/** The users with a Royal Patent, highest rank first. */
export const getAristocracyLeaderboard = (limit = 50, cursor?: string | null) =>
  apiFetch<AristocracyPage>(`/leaderboards/aristocracy${queryOf({ limit, cursor }) || '?'}`);

export const toggleAnonymous = (isAnonymous: boolean) => patch('/users/me', { isAnonymous });

export const COURT_KEYS = {
  overview: ['court-overview'],
  coronation: keysOf('court-coronation'),
} as const;

export const getCourtOverview = ({ signal }: { signal?: AbortSignal } = {}) =>
  getRecord<CourtOverview>('/court/overview', { signal });

interface CoronationOptions {
  weekYear?: string | null;
  rank?: number | null;
  limit?: number | null;
  cursorScore?: number | null;
  cursorId?: string | null;
}

/** The weekly board of a rank. Its leader wears the "coronation crown". By default, loads the current week. */
export const getCoronationBoard = ({
  weekYear,
  rank,
  limit,
  cursorScore,
  cursorId,
}: CoronationOptions = {}) => {
  // Converted to strings, so that a score of 0 is sent, too.
  const place = { rank: rank?.toString(), limit: limit?.toString(), cursorScore: cursorScore?.toString() };
  return getPage<CoronationEntry, CoronationCursor>(
    `/court/coronation${queryOf({ weekYear, ...place, cursorId })}`,
    { like: { decreesCompleted: 0, score: 0 } },
  );
};

export const claimCourtDecree = (decreeId: string) => claimOnce('/court/decrees/claim', { decreeId });

/** Shows a patent holder's message to everybody in the room. */
export const postRoyalDecreeBanner = (roomId: string, message: string) =>
  post(apiPath`/rooms/${roomId}/royal-decree`, { message });
