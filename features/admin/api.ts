// Requests of the administrators' console. The server checks the permission for each of them.
import { apiFetch, apiPath } from '@/lib/api/client';
import { doOnce } from '@/lib/api/deeds';
import { del, getList, getRecord, post, postAnew, postOnce, put } from '@/lib/api/methods';
import type {
  AdminUser,
  AdminUserActivity,
  AdminUserPage,
  AppUpdatePolicy,
  ContentReport,
  FinancialSummary,
  WalletAdjusted,
  WalletAdjustment,
  WithdrawalRequest,
} from '@/shared/wire/admin';

// People

export const searchAdminUsers = (query = '') =>
  getList<AdminUser>(`/admin/users?q=${encodeURIComponent(query)}`);

/** Older servers send all users at once: then the page is cut out here. */
export async function searchAdminUsersPaged(query = '', page = 1, pageSize = 20): Promise<AdminUserPage> {
  const answer = await apiFetch<AdminUserPage | AdminUser[]>(
    `/admin/users?q=${encodeURIComponent(query)}&page=${page}&pageSize=${pageSize}`,
  );
  if (!Array.isArray(answer)) return answer;
  const first = (page - 1) * pageSize;
  return { users: answer.slice(first, first + pageSize), total: answer.length, page, pageSize };
}

export const getAdminUserActivity = async (userId: string, days = 14) =>
  getRecord<AdminUserActivity>(`${apiPath`/admin/users/${userId}/activity`}?days=${days}`, {
    like: { user: {}, daily: [] },
  });

export const adjustAdminUserWallet = async (
  userId: string,
  amounts: WalletAdjustment,
  reason: string,
  userName: string,
) => {
  const order = { ...amounts, reason };
  return doOnce({
    name: `adjust ${userId} ${JSON.stringify(order)}`,
    mayRepeat: 'keyed',
    noticeTitle: `Wallet of ${userName}`,
    send: (key) =>
      postOnce<WalletAdjusted | undefined>(key, apiPath`/admin/users/${userId}/wallet-adjustment`, {
        ...order,
        idempotencyKey: key,
      }),
  });
};

export const banUser = async (userId: string, reason: string, deviceBan?: boolean) =>
  post(apiPath`/admin/users/${userId}/ban`, { banType: 'permanent', reason, deviceBan });

export const unbanUser = async (userId: string) => post(apiPath`/admin/users/${userId}/unban`);

export const deviceBanUser = async (userId: string, reason = 'Permanently device banned by administrator') =>
  post(apiPath`/admin/users/${userId}/device-ban`, { reason });

export const setAdminCoinSeller = async (userId: string, isCoinSeller: boolean) =>
  postAnew(apiPath`/admin/users/${userId}/coin-seller-approval`, { isCoinSeller });

export const setAdminGlobalModerator = async (userId: string, isGlobalModerator: boolean) =>
  postAnew(apiPath`/admin/users/${userId}/global-moderator`, { isGlobalModerator });

export const setOfficialTier = async (userId: string, tier: string | null) =>
  postAnew(apiPath`/admin/users/${userId}/official-tier`, { tier });

export const changeUserCountry = async (userId: string, country: string, reason: string) =>
  post<{ country: string; roomsUpdated: number }>(apiPath`/admin/users/${userId}/country`, {
    country,
    reason,
  });

// Money and reports

export const getFinancialSummary = (sinceDays = 30) =>
  apiFetch<FinancialSummary | undefined>(`/admin/financial-summary?sinceDays=${sinceDays}`);

export const listWithdrawalRequests = (status?: string | string[]) =>
  getList<WithdrawalRequest>(`/admin/withdrawals${status ? `?status=${[status].flat().join(',')}` : ''}`);

export const approveWithdrawal = async (id: string) => post(apiPath`/admin/withdrawals/${id}/approve`);

export const rejectWithdrawal = async (id: string, reason: string) =>
  post(apiPath`/admin/withdrawals/${id}/reject`, { reason });

export const completeWithdrawal = async (id: string) => post(apiPath`/admin/withdrawals/${id}/complete`);

export const listReports = (status = 'open') => getList<ContentReport>(`/admin/reports?status=${status}`);

export const resolveReport = async (id: string, status: 'resolved' | 'dismissed', note?: string) =>
  post(apiPath`/admin/reports/${id}/resolve`, { status, note });

// Switches

export const listFeatureFlags = () => apiFetch<Record<string, boolean> | undefined>('/admin/feature-flags');

export const setFeatureFlag = async (name: string, enabled: boolean) =>
  postAnew(apiPath`/admin/feature-flags/${name}`, { enabled });

/** Tells for each game whether it accepts bets. Games that are missing from the response do. */
export const getMinigamesKillSwitchStatus = () =>
  apiFetch<Record<string, boolean> | undefined>('/admin/minigames/kill-switch');

/** The game accepts bets if `enabled` is true, and is paused if it is false. */
export const setMinigameKillSwitch = async (game: string, enabled: boolean) =>
  postAnew(apiPath`/admin/minigames/${game}/kill-switch`, { enabled });

export const getAppUpdatePolicy = () => apiFetch<AppUpdatePolicy | undefined>('/system-config/app-version');

export const setAppUpdatePolicy = (policy: AppUpdatePolicy) => postAnew('/system-config/app-version', policy);

// Rooms on top of Explore

export const pinRoom = async (roomId: string, rank: number) =>
  put(apiPath`/admin/rooms/${roomId}/pin`, { rank });

export const unpinRoom = async (roomId: string) => del(apiPath`/admin/rooms/${roomId}/pin`);
