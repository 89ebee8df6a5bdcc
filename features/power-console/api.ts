// Every REST call of the console of a country's staff. The server decides who may use which.
import { apiFetch, apiPath } from '@/lib/api/client';
import { doOnce, isSince } from '@/lib/api/deeds';
import { listOf } from '@/lib/api/json';
import { getRecord, post, postOnce, queryOf } from '@/lib/api/methods';
import type {
  ActionReply,
  AgencyApplication,
  BanEscalation,
  CitizenDossier,
  CitizensPage,
  RegionalOfficial,
  RegionalRoom,
  RegionMeta,
  RegionStats,
  TrialCosmetic,
} from '@/shared/wire/power-console';

/** An endpoint that answers for one country; without a code, for the caller's own. */
const ofCountry =
  <Answer>(path: string) =>
  (country?: string) =>
    apiFetch<Answer>(country ? `${path}?country=${encodeURIComponent(country)}` : path);

export const getPowerConsoleMeta = (country?: string) =>
  getRecord<RegionMeta>(`/power-console/meta${queryOf({ country })}`);
export const getRegionalStats = (country?: string) =>
  getRecord<RegionStats>(`/power-console/stats${queryOf({ country })}`);
/** Some servers answer with the bare list. */
export const listRegionalStaff = ofCountry<{ staff?: RegionalOfficial[] } | RegionalOfficial[]>(
  '/power-console/staff',
);
export const listRegionalActiveRooms = ofCountry<{ rooms?: RegionalRoom[] } | RegionalRoom[]>(
  '/power-console/rooms',
);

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

/** Bans of a day are counted, and days of a trial add up: what is kept of somebody tells whether a lost answer meant yes. */
const actOn = (userId: string, called: 'Ban' | 'Device Ban' | 'Trial', path: string, body: object) =>
  doOnce<ActionReply | undefined>({
    name: `${path} ${JSON.stringify(body)}`,
    called,
    ask: (key) => postOnce(key, path, body),
    async look(since) {
      const { moderationHistory, profile } = await getRegionalUserDossier(userId);
      // The record may tell of something else that was done since.
      if (called !== 'Trial' && profile?.banStatus?.isBanned === false) return undefined;
      return listOf(moderationHistory).some(({ createdAt }) => isSince(createdAt, since)) ? {} : undefined;
    },
  });

/** The ban of a device has no end, whatever was chosen. */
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

/** The caller's own, from every country. */
export const listSupervisorBanRequests = () =>
  apiFetch<{ requests?: BanEscalation[] } | BanEscalation[]>('/power-console/requests');

export const listRegionalAgencyRequests = ({ country, status }: { country?: string; status?: string } = {}) =>
  apiFetch<{ requests?: AgencyApplication[] } | undefined>(
    `/power-console/agency-requests${queryOf({ country, status })}`,
  );

export const reviewRegionalAgencyRequest = async (requestId: string, approve: boolean, note?: string) =>
  post(apiPath`/power-console/agency-requests/${requestId}/review`, { approve, note });
