// REST calls for merchants, also called coin sellers: users who pass on coins from a stock that the staff fills.
import { ApiError, apiFetch } from '@/lib/api/client';
import { isSince } from '@/lib/api/deeds';
import { getList, getRecord, postOnce, tell } from '@/lib/api/methods';
import { idOrName } from '@/lib/digits';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { shortId } from '@/lib/short-id';
import type { TopUpPack } from '@/shared/top-up-packs';

export interface Stock {
  goldCoins: number;
  superCoins: number;
}

interface Figures {
  transfersCount?: number;
  transferredGold?: number;
}

export interface MerchantTransfer {
  id: string;
  createdAt: string;
  gold: number;
  superCoins: number;
  inrPrice?: number;
  exp?: number;
  status?: string;
  recipient?: Partial<MerchantUser>;
}

export interface MerchantDashboard {
  remaining?: Partial<Stock>;
  isLowBalance?: boolean;
  month?: string;
  thisMonth?: Figures & {
    transferredSuperCoins?: number;
    uniqueRecipientsCount?: number;
    stockReceivedGold?: number;
    stockReceivedSuperCoins?: number;
  };
  today?: Figures;
  allTime?: Figures;
  recentTransactions?: MerchantTransfer[];
}

export interface MerchantUser {
  _id: string;
  userId?: string;
  displayName?: string;
  username?: string;
  avatarUrl?: string | null;
  avatarFrame?: string | null;
  shortId?: string;
  displayId?: string;
  customId?: string | null;
}

export const MERCHANT_KEYS = {
  // An empty text means the current month.
  dashboard: APP_QUERY_KEYS.user.merchant(''),
  packages: ['merchant-packages'],
  history: ['merchant-history'],
} as const;

export const getMerchantDashboard = () =>
  getRecord<MerchantDashboard>('/merchant/dashboard', { like: { recentTransactions: [] } });
export const getMerchantPackages = () => getList<TopUpPack>('/merchant/packages');
const HISTORY_LENGTH = 20;

export const getMerchantHistory = () =>
  apiFetch<{ items?: MerchantTransfer[] }>(`/merchant/history?limit=${HISTORY_LENGTH}`);

type Found = MerchantUser | MerchantUser[] | { users?: MerchantUser[]; _id?: undefined };

export async function findMerchantRecipient(q: string): Promise<MerchantUser[]> {
  const answer = await apiFetch<Found>(`/merchant/recipient?q=${encodeURIComponent(idOrName(q))}`);
  if (Array.isArray(answer)) return answer;
  if ('users' in answer && answer.users?.length) return answer.users;
  return answer._id ? [answer as MerchantUser] : [];
}

export const previewTransfer = (targetUserId: string, packId: string) =>
  tell<{ quoteToken: string }>('/merchant/transfer-preview', { targetUserId, packId });

export interface TransferRequest {
  targetUserId: string;
  packId: string;
  idempotencyKey: string;
  quoteToken: string;
}

export const transferPackage = (body: TransferRequest) =>
  postOnce<{ transferId: string; sellerRemaining?: Stock } | undefined>(
    body.idempotencyKey,
    '/merchant/transfer-package',
    body,
  );

/**
 * Looks for a transfer whose response was lost. Only the history can confirm it: a repeated request is refused if the
 * quote has expired or the stock has run out.
 */
export async function findTransfer(to: MerchantUser, pack: TopUpPack, since: number) {
  const { items } = await getMerchantHistory();
  // Without a history, the outcome is unknown. Returning "not found" would allow a second transfer.
  if (!Array.isArray(items)) throw new ApiError('There is no history', 404);
  const sent = items.find(
    ({ createdAt, gold, superCoins, recipient }) =>
      [to._id, to.userId].includes(recipient?.userId ?? '') &&
      gold === pack.totalGold &&
      superCoins === pack.superCoins &&
      isSince(createdAt, since),
  );
  // A busy merchant may have made so many transfers since then that this one is no longer listed.
  const isFull = items.length >= HISTORY_LENGTH;
  if (!sent && isFull && items.every(({ createdAt }) => isSince(createdAt, since)))
    throw new ApiError('The history is too short', 404);
  return sent && { transferId: sent.id };
}

export const shortIdOf = (user: MerchantUser): string => user.shortId || user.displayId || shortId(user._id);
