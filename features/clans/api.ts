// REST calls for families, which the server calls clans.
import { apiFetch, apiPath, UPLOAD_TIMEOUT_MS } from '@/lib/api/client';
import { claimOnce, doOnce } from '@/lib/api/deeds';
import { del, getList, getRecord, patch, post, postAnew, postOnce, queryOf } from '@/lib/api/methods';
import type {
  FamilyDetails,
  FamilyQuests,
  FamilyRecord,
  FamilyRoom,
  HallPage,
  IncomingApplication,
  OwnApplication,
  StageReward,
  TreeBoards,
  Watering,
  WishingTree,
} from '@/shared/wire/family';
import { normalizeCurrentLeague } from './league/normalize-league';

export { normalizeCurrentLeague } from './league/normalize-league';

/** Pass the query's signal: only then does an invalidation start a new request instead of sharing the running one. */
interface LoadOptions {
  /**
   * React Query hands a queryFn a context object that has this property. A call that takes nothing
   * but these options can therefore be a queryFn itself, as getMyClanApplications is in
   * useMyFamilyApplication.
   */
  signal?: AbortSignal;
}

/**
 * The answer may come without a `clan`, so readers have to allow for that, as createClan's
 * findResult does when it looks for a new family here.
 */
export const getMyClan = ({ signal }: LoadOptions = {}) => getRecord<FamilyDetails>('/clans/my', { signal });

/**
 * The id comes first, so a query can't use this as its queryFn directly. It has to wrap the call
 * and hand the signal on.
 */
export const getClanDetails = (clanId: string, { signal }: LoadOptions = {}) =>
  getRecord<FamilyDetails>(apiPath`/clans/${clanId}/details`, { signal });

/**
 * The sample in `like` has the two numbers that FamilyCard prints without a fallback. clanXP isn't
 * in it; the card falls back to 0 for that one itself.
 */
export const getClanLeaderboard = ({ signal }: LoadOptions = {}) =>
  getList<FamilyRecord>('/clans/leaderboard', { signal, like: { memberCount: 0, clanLevel: 1 } });

/**
 * The type leaves `status` optional, so a caller must cope with an answer that has none.
 */
export const joinClan = (clanId: string) => post<{ status?: string }>(apiPath`/clans/${clanId}/join`);
export const applyToClan = (clanId: string) => post(apiPath`/clans/${clanId}/apply`);
/**
 * Takes back what applyToClan sent, with a DELETE on the same path. It needs the family's id, not
 * the application's.
 */
export const withdrawClanApplication = (clanId: string) => del(apiPath`/clans/${clanId}/apply`);

export const getMyClanApplications = ({ signal }: LoadOptions = {}) =>
  getList<OwnApplication>('/clans/applications/mine', { signal });

export const listClanApplications = (clanId: string, { signal }: LoadOptions = {}) =>
  getList<IncomingApplication>(apiPath`/clans/${clanId}/applications`, { signal, like: { applicant: {} } });

/**
 * The id is that of the application, unlike in the three calls for applicants above, which take a
 * family's id.
 */
export const approveClanApplication = (id: string) => post(apiPath`/clans/applications/${id}/approve`);
export const rejectClanApplication = (id: string) => post(apiPath`/clans/applications/${id}/reject`);

/**
 * Leadership can't be given this way, as the type allows two roles only. transferClanLeadership
 * does that.
 */
export const setClanRole = (targetUserId: string, role: 'officer' | 'member') =>
  postAnew('/clans/roles', { targetUserId, role });
export const kickClanMember = (userId: string) => post(apiPath`/clans/members/${userId}/kick`);
/**
 * `leave` is part of the body in either case: a caller who omits it sends false and asks for the
 * transfer alone.
 */
export const transferClanLeadership = (targetUserId: string, leave = false) =>
  post('/clans/transfer', { targetUserId, leave });
export const leaveClan = () => post('/clans/leave');
export const disbandClan = () => post('/clans/disband');

export interface NewFamily {
  name: string;
  tag: string;
  description: string;
  /** A data URL. */
  image?: string;
}

export type FoundingCurrency = 'gold' | 'superCoins';

/** Uploading an image takes longer. */
const timeoutFor = (image?: string) => (image ? UPLOAD_TIMEOUT_MS : undefined);

/** After a lost response, looks for the new tag in the user's own family. Tags are unique. */
export const createClan = (family: NewFamily, currency: FoundingCurrency) =>
  doOnce({
    name: `family ${family.tag}`,
    mayRepeat: 'idempotent',
    // The response is reduced to true, the same value that findResult gives, so the caller gets
    // one kind of result whichever way the success was learned.
    send: (key) =>
      postOnce(key, '/clans', { ...family, currency }, timeoutFor(family.image)).then(() => true),
    // Turns false into undefined, so that "not there" isn't taken for a result. For a user without
    // a family, undefined is compared with the tag, which gives false and then undefined.
    findResult: async () => (await getMyClan()).clan?.tag === family.tag || undefined,
  });

/**
 * Fields of the family may be left out, but the war setting has to come with every update. The
 * longer timeout applies only if the changes include an image.
 */
export const updateClan = (clanId: string, changes: Partial<NewFamily> & { clanWarEnabled: boolean }) =>
  patch(apiPath`/clans/${clanId}`, changes, timeoutFor(changes.image));

export const getClanRooms = (clanId: string) =>
  getList<FamilyRoom>(apiPath`/clans/${clanId}/rooms`, { like: { clanMembers: [] } });
export const getClanChat = (clanId: string) =>
  getRecord<{ groupId: string }>(apiPath`/clans/${clanId}/chat`, { needs: 'groupId' });

export const getClanQuests = ({ signal }: LoadOptions = {}) =>
  getRecord<FamilyQuests>('/clans/quests', { signal, like: { quests: [] } });
/**
 * coinsCredited is optional, so a caller can't rely on an amount to show.
 */
export const claimClanQuest = (questId: string) =>
  claimOnce<{ coinsCredited?: number }>(apiPath`/clans/quests/${questId}/claim`);

export const getFamilyTree = (clanId: string, { signal }: LoadOptions = {}) =>
  getRecord<WishingTree>(apiPath`/clans/${clanId}/tree`, { signal });
export const waterFamilyTree = (clanId: string) => claimOnce<Watering>(apiPath`/clans/${clanId}/tree/water`);
/**
 * The path is the same for all stages of a family's tree. Only the body says which one is claimed.
 */
export const claimFamilyTreeStage = (clanId: string, stage: number) =>
  claimOnce<StageReward>(apiPath`/clans/${clanId}/tree/claim`, { stage });
export const getTreeLeaderboards = (clanId: string, { signal }: LoadOptions = {}) =>
  getRecord<TreeBoards>(apiPath`/clans/${clanId}/tree/leaderboards`, { signal });

/**
 * Fetched as unknown because the answer isn't used as it comes: normalizeCurrentLeague gives it
 * the shape that callers see.
 */
export const getCurrentLeague = async ({ signal }: LoadOptions = {}) =>
  normalizeCurrentLeague(await apiFetch<unknown>('/clans/league/current', { signal }));

/**
 * Goes back in time by week key instead of page number. The path holds no id, so a plain template
 * is enough, and queryOf builds the rest.
 */
export const getHallOfChampions = (limit = 12, beforeWeekKey?: string | null) =>
  apiFetch<HallPage>(`/clans/league/hall-of-champions${queryOf({ limit, beforeWeekKey })}`);

// Calls for wars between families. No screen uses them yet.
export const challengeClan = (clanAId: string, clanBId: string, durationHours: number) =>
  post<unknown>('/clans/wars', { clanAId, clanBId, durationHours });
export const findClanWar = (clanId: string) => post<unknown>(apiPath`/clans/${clanId}/war/find`);
export const cancelClanWarSearch = (clanId: string) => post<unknown>(apiPath`/clans/${clanId}/war/cancel`);
export const getClanWarStatus = (clanId: string) => apiFetch<unknown>(apiPath`/clans/${clanId}/war/status`);
export const getClanWarDetail = (warId: string) => apiFetch<unknown>(apiPath`/clans/wars/${warId}`);
export const resolveClanWar = (warId: string) => post<unknown>(apiPath`/clans/wars/${warId}/resolve`);
/**
 * Sends the wanted state instead of flipping the current one, so the caller has to know which of
 * the two it wants.
 */
export const toggleClanWar = (clanId: string, enabled: boolean) =>
  post<unknown>(apiPath`/clans/${clanId}/war-toggle`, { enabled });
export const getClanWarHistory = (clanId: string) => apiFetch<unknown>(apiPath`/clans/${clanId}/war/history`);
/**
 * Both names stand for the very same function, so a change to it reaches the callers of all three.
 */
export { getClanWarHistory as getClanWars, getClanWarHistory as listClanWars };
export const getClanWarLeaderboard = (period = 'all') =>
  apiFetch<unknown>(`/clans/war/leaderboard${queryOf({ period })}`);
