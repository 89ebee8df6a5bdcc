// Requests of a room's owner and administrators, and of the platform's moderators.

import { apiFetch, apiPath } from '@/lib/api/client';
import { doOnce, isSince } from '@/lib/api/deeds';
import { del, getList, type PageOptions, post, postAnew, postOnce, queryOf } from '@/lib/api/methods';
import { idOrName } from '@/lib/digits';
import type {
  BannedUser,
  ModerationGroup,
  ModerationLogPage,
  ModerationUser,
  ModerationWarning,
  OfficialBanQuota,
  RoomChatBan,
} from '@/shared/wire/room-administration';

/**
 * Copies just the two paging fields, so anything else in `options` stays out of the address.
 * Without options, both are undefined.
 */
const pageQuery = (options: PageOptions = {}) => queryOf({ limit: options.limit, cursor: options.cursor });

/**
 * `isAdmin` is the wanted state, not a toggle. Appointing, dismissing and appointing again sends
 * the same body the first and third time, and the third must still take effect, hence `postAnew`.
 */
export const setRoomAdmin = async (roomId: string, targetUserId: string, isAdmin: boolean) =>
  postAnew(apiPath`/rooms/${roomId}/admins`, { targetUserId, isAdmin });

/**
 * The response is typed `unknown`, so callers have to check its shape before using it.
 */
export const getRoomAdmins = async (roomId: string, options?: PageOptions) =>
  apiFetch<unknown>(apiPath`/rooms/${roomId}/admins` + pageQuery(options));

/**
 * Like `setRoomAdmin`, one request for both directions: `promote` is true to appoint and false to
 * dismiss.
 */
export const setModerator = async (roomId: string, targetUserId: string, promote: boolean) =>
  postAnew(apiPath`/rooms/${roomId}/moderators`, { targetUserId, promote });

export const getRoomModerators = async (roomId: string, options?: PageOptions) =>
  apiFetch<unknown>(apiPath`/rooms/${roomId}/moderators` + pageQuery(options));

export const getRoomSubscribers = async (roomId: string, options?: PageOptions) =>
  apiFetch<unknown>(apiPath`/rooms/${roomId}/subscribers` + pageQuery(options));

/** Bans permanently. `kickUserFromRoom` keeps the user out for five minutes. */
export const banFromRoom = async (roomId: string, targetUserId: string) =>
  postAnew(apiPath`/rooms/${roomId}/ban`, { targetUserId });

export const unbanFromRoom = async (roomId: string, targetUserId: string) =>
  postAnew(apiPath`/rooms/${roomId}/unban`, { targetUserId });

/**
 * Callers must handle two shapes: a bare array, or an object in which both `users` and
 * `nextCursor` may be absent. The array has no cursor for a further page.
 */
export const getBannedUsers = async (roomId: string, options?: PageOptions) =>
  apiFetch<BannedUser[] | { users?: BannedUser[]; nextCursor?: string | null }>(
    apiPath`/rooms/${roomId}/banned` + pageQuery(options),
  );

/**
 * A kick wears off, so the same request may rightly be sent again after five minutes and must then
 * count as a new one.
 */
export const kickUserFromRoom = async (roomId: string, targetUserId: string) =>
  postAnew(apiPath`/rooms/${roomId}/kick`, { targetUserId });

export const getRoomChatBans = async (roomId: string) =>
  apiFetch<{ bans: RoomChatBan[] }>(apiPath`/rooms/${roomId}/chat-bans`);

export const createRoomChatBan = async (
  roomId: string,
  targetUserId: string,
  durationMinutes: number,
  reason?: string,
) => postAnew(apiPath`/rooms/${roomId}/chat-bans`, { targetUserId, durationMinutes, reason });

/**
 * The user to release is named in the path, not in a body as in `createRoomChatBan`.
 */
export const removeRoomChatBan = async (roomId: string, userId: string) =>
  del(apiPath`/rooms/${roomId}/chat-bans/${userId}`);

export const getRoomModerationLogs = async (
  roomId: string,
  options: { cursor?: string | null; group?: ModerationGroup | null } = {},
) =>
  apiFetch<ModerationLogPage>(
    apiPath`/rooms/${roomId}/moderation-logs` + queryOf({ cursor: options.cursor, group: options.group }),
  );

export const clearRoomChat = async (roomId: string) => postAnew(apiPath`/rooms/${roomId}/clear-chat`);

/**
 * Takes no room id, unlike `kickUserFromRoom`: the request names just the user and the reason.
 */
export const kickUserFromActiveRoom = (targetUserId: string, reason: string) =>
  postAnew<{ message: string }>('/moderation/kick-from-room', { targetUserId, reason });

/** Officials have only five bans a day. So after a lost response, the user's history is checked instead of retrying. */
export const tempBanUser = (
  targetUserId: string,
  durationDays: number,
  reason: string,
  durationMinutes?: number,
) => {
  // Serves as both the request's body and the deed's name, so the two can't drift apart.
  // `JSON.stringify` leaves out undefined fields: one day for spam without minutes gives `ban
  // {"targetUserId":"u1","durationDays":1,"reason":"spam"}`. A different length or reason makes a
  // different name.
  const ban = { targetUserId, durationDays, reason, durationMinutes };
  return doOnce<unknown>({
    name: `ban ${JSON.stringify(ban)}`,
    noticeTitle: 'Ban',
    // The key comes from `doOnce` and has to be passed on to `postOnce` unchanged.
    send: (key) => postOnce(key, '/moderation/temp-ban', ban),
    async findResult(since) {
      const record = await getModerationHistory(targetUserId);
      // Uses `date` for entries without `createdAt`. If no entry is recent enough, `found` is
      // undefined and the lookup below is skipped.
      const found = record.find(({ createdAt, date }) => isSince(createdAt ?? date, since));
      // The entry that was found may be a mute, so check whether the user is really banned.
      const person = found && (await lookupModerationUser(targetUserId).catch(() => undefined));
      // An explicit `isBanned: false` is needed to discard the entry. If the lookup failed or gave
      // no `banStatus`, the entry still counts as the result, because taking a ban for missing
      // could cost a second one of the day's five.
      return person?.banStatus?.isBanned === false ? undefined : found;
    },
  });
};

export const tempMuteUser = (targetUserId: string, durationMinutes: number, reason: string) =>
  post('/moderation/temp-mute', { targetUserId, durationMinutes, reason });

/**
 * Takes no room id, so it is the counterpart of `tempBanUser`; a ban from a single room is lifted
 * by `unbanFromRoom`.
 */
export const unbanUser = (targetUserId: string) => postAnew('/moderation/unban', { targetUserId });

export const unmuteUser = (targetUserId: string) => postAnew('/moderation/unmute', { targetUserId });

/** Finds a user by display id or user name. */
export const lookupModerationUser = (q: string) =>
  apiFetch<ModerationUser>(`/moderation/users/lookup?q=${encodeURIComponent(idOrName(q))}`);

/**
 * `tempBanUser` relies on this list to find out whether a ban went through. Its entries may be
 * mutes as well as bans.
 */
export const getModerationHistory = async (userId: string) =>
  getList<ModerationWarning>(apiPath`/moderation/users/${userId}/warnings`);

export const getOfficialBanQuota = () => apiFetch<OfficialBanQuota>('/moderation/my-ban-quota');

/**
 * Both durations are optional, and the type accepts a request with neither or with both.
 */
export interface BanRequest {
  targetUserId: string;
  reason: string;
  durationDays?: number;
  durationMinutes?: number;
}

/**
 * Sends the request as given, without checking the durations.
 */
export const submitOfficialBanRequest = (body: BanRequest) => post('/moderation/ban-requests', body);
