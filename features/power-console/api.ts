// REST calls for the console of a country's staff. The server checks the permissions.
import { apiFetch, apiPath } from '@/lib/api/client';
import { doOnce, isSince } from '@/lib/api/deeds';
import { listOf } from '@/lib/api/json';
import { getRecord, post, postOnce, queryOf } from '@/lib/api/methods';
import type {
  ActionReply,
  BanEscalation,
  CitizenDossier,
  CitizensPage,
  RegionalFoundingRequest,
  RegionalOfficial,
  RegionalRoom,
  RegionMeta,
  RegionStats,
  TrialCosmetic,
} from '@/shared/wire/power-console';

/** For endpoints that return data of one country. Without a code, it is the user's own. */
const ofCountry = (path: string, country?: string) =>
  country ? `${path}?country=${encodeURIComponent(country)}` : path;

export const getPowerConsoleMeta = (country?: string) =>
  getRecord<RegionMeta>(ofCountry('/power-console/meta', country));
export const getRegionalStats = (country?: string) =>
  getRecord<RegionStats>(ofCountry('/power-console/stats', country));
/** Some servers return the list without an object around it. */
export const listRegionalStaff = (country?: string) =>
  apiFetch<{ staff?: RegionalOfficial[] } | RegionalOfficial[]>(ofCountry('/power-console/staff', country));
export const listRegionalActiveRooms = (country?: string) =>
  apiFetch<{ rooms?: RegionalRoom[] } | RegionalRoom[]>(ofCountry('/power-console/rooms', country));

export interface CitizenSearch {
  page?: number;
  pageSize?: number;
  search?: string;
  sortBy?: string;
  roleFilter?: string;
  country?: string;
}

export const listRegionalUsers = ({
  page,
  pageSize,
  search,
  sortBy,
  roleFilter,
  country,
}: CitizenSearch = {}) =>
  getRecord<CitizensPage>(
    `/power-console/users${queryOf({ page, pageSize, q: search, sortBy, roleFilter, country })}`,
  );

export const getRegionalUserDossier = async (userId: string) =>
  getRecord<CitizenDossier>(apiPath`/power-console/users/${userId}`, {
    like: { finances: { recentRecharges: [] } },
  });

export const assignRegionalRole = async (userId: string, tier: string | null) =>
  post<ActionReply | undefined>(apiPath`/power-console/users/${userId}/role`, { tier });

export interface RegionalBan {
  banType?: string;
  reason: string;
  durationDays?: number;
  durationMinutes?: number;
  isDeviceBan?: boolean;
}

/** A repeated ban or trial would count twice. After a lost response, `findResult` finds it in the user's record. */
const actOn = (userId: string, noticeTitle: 'Ban' | 'Device Ban' | 'Trial', path: string, body: object) =>
  doOnce<ActionReply | undefined>({
    name: `${path} ${JSON.stringify(body)}`,
    noticeTitle,
    send: (key) => postOnce(key, path, body),
    async findResult(since) {
      const { moderationHistory, profile } = await getRegionalUserDossier(userId);
      // The user isn't banned, so the newer entry must be about another action.
      if (noticeTitle !== 'Trial' && profile?.banStatus?.isBanned === false) return undefined;
      return listOf(moderationHistory).some(({ createdAt }) => isSince(createdAt, since)) ? {} : undefined;
    },
  });

/** A device ban is permanent, whatever duration was chosen. */
export const executeRegionalBan = (userId: string, { isDeviceBan, ...ban }: RegionalBan) =>
  isDeviceBan
    ? actOn(userId, 'Device Ban', apiPath`/power-console/users/${userId}/device-ban`, { reason: ban.reason })
    : actOn(userId, 'Ban', apiPath`/power-console/users/${userId}/ban`, ban);

export const escalateRegionalBanRequest = async (
  userId: string,
  body: { reason: string; durationDays: number; deviceBan: boolean },
) => post<ActionReply | undefined>(apiPath`/power-console/users/${userId}/request-ban`, body);

export const grantRegionalTrialCosmetic = (
  userId: string,
  body: { assetKey: string; durationDays: number; category: string },
) => actOn(userId, 'Trial', apiPath`/power-console/users/${userId}/grant-trial`, body);

export const listTrialCosmetics = () =>
  getRecord<{ items?: TrialCosmetic[] }>('/power-console/trial-cosmetics', {
    like: { items: [{ name: '', assetKey: '' }] },
  });

/** The user's own requests, from all countries. */
export const listSupervisorBanRequests = () =>
  apiFetch<{ requests?: BanEscalation[] } | BanEscalation[]>('/power-console/requests');

export const listRegionalAgencyRequests = ({ country, status }: { country?: string; status?: string } = {}) =>
  apiFetch<{ requests?: RegionalFoundingRequest[] } | undefined>(
    `/power-console/agency-requests${queryOf({ country, status })}`,
  );

export const reviewRegionalAgencyRequest = async (requestId: string, approve: boolean, note?: string) =>
  post(apiPath`/power-console/agency-requests/${requestId}/review`, { approve, note });
