// REST calls for agencies, and the keys of their queries.
import { apiFetch, apiPath, UPLOAD_TIMEOUT_MS } from '@/lib/api/client';
import { del, getList, getRecord, patch, post, queryOf } from '@/lib/api/methods';
import { APP_QUERY_KEYS, keysOf } from '@/lib/query-keys';
import type {
  Agency,
  AgencyApplication,
  AgencyDashboard,
  AgencyPublicCard,
  AgencyRequest,
  AgencyRequestBody,
  HostTargetStatus,
  TargetSheet,
} from '@/shared/wire/agency';

export const AGENCY_KEYS = {
  dashboard: keysOf('agency-dashboard'),
  ranking: keysOf('agency-ranking'),
  publicCard: keysOf('agency-public-card'),
  myRequest: ['agency-my-request'],
  applications: keysOf('agency-applications'),
  myTargets: ['host-target-status'],
  targetSheet: keysOf('agency-target-sheet'),
} as const;

/** Keys of all queries that change when somebody applies, joins or is removed. */
export const AGENCY_STANDING = [
  APP_QUERY_KEYS.user.records(),
  AGENCY_KEYS.dashboard(),
  AGENCY_KEYS.applications(),
  AGENCY_KEYS.myTargets,
  AGENCY_KEYS.publicCard(),
  AGENCY_KEYS.myRequest,
  // Joining converts Super Diamonds into Super Coins, and only members can cash out.
  APP_QUERY_KEYS.user.wallet,
];

/**
 * Pass the query's signal: only then does an invalidation start a new request instead of sharing the running
 * one.
 */
interface Loading {
  signal?: AbortSignal;
}

export const getAgencyDashboard = (agencyId: string, { signal }: Loading = {}) =>
  getRecord<AgencyDashboard>(apiPath`/agencies/${agencyId}/dashboard`, {
    signal,
    needs: 'agency',
    like: { members: [{ username: '', totalGiftedValue: 0 }] },
  });

export const getAgencyRanking = (country?: string | null) =>
  getList<Agency>(`/agencies/ranking${queryOf({ country })}`);

export const getAgencyPublicCard = (agencyId: string) =>
  apiFetch<AgencyPublicCard>(apiPath`/agencies/${agencyId}`);

export const getMyAgencyRequest = ({ signal }: Loading = {}) =>
  apiFetch<{ request?: AgencyRequest | null }>('/agencies/requests/mine', { signal });

export const listAgencyApplications = (agencyId: string, { signal }: Loading = {}) =>
  getList<AgencyApplication>(apiPath`/agencies/${agencyId}/applications`, { signal });

export const getHostTargetStatus = () =>
  getRecord<HostTargetStatus>('/agencies/target/status', { like: { tiers: [] } });

export const getAgencyTargetSheet = (agencyId: string, { signal }: Loading = {}) =>
  getRecord<TargetSheet>(apiPath`/agencies/${agencyId}/target-sheet`, {
    signal,
    like: { tiers: [], hosts: [{ username: '', giftValueSc: 0, validDays: 0, totalHours: 0 }] },
  });

/** Invited users become members at once. For all others this is an application. */
export const joinAgency = async (agencyIdOrCode: string) =>
  post<{ agencyId?: string } | undefined>(apiPath`/agencies/${agencyIdOrCode}/join`);

/** Not used yet: users apply with `joinAgency`. */
export const applyToAgency = async (agencyId: string) => post(apiPath`/agencies/${agencyId}/apply`);

export const recruitToAgency = async (agencyId: string, targetUserId: string) =>
  post(apiPath`/agencies/${agencyId}/recruit`, { targetUserId });

export const removeAgencyMember = async (agencyId: string, userId: string) =>
  del(apiPath`/agencies/${agencyId}/members/${userId}`);

export const reviewAgencyApplication = async (
  agencyId: string,
  applicationId: string,
  approve: boolean,
  note?: string,
) => post(apiPath`/agencies/${agencyId}/applications/${applicationId}/review`, { approve, note });

export const submitAgencyRequest = (body: AgencyRequestBody) => post('/agencies', body, UPLOAD_TIMEOUT_MS);

/** `image` is a JPEG as a data URL. */
export const updateAgencyAvatar = async (agencyId: string, image: string) =>
  patch(apiPath`/agencies/${agencyId}/avatar`, { image }, UPLOAD_TIMEOUT_MS);
