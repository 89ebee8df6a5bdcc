// API calls for matches of all table games.

import { ApiError, apiFetch, apiPath } from '@/lib/api/client';
import { post, postAnew, postOnce } from '@/lib/api/methods';
import type {
  ActiveTable,
  InvitableUser,
  RoomGame,
  TableAnswer,
  TableMatch,
  TableOptions,
} from '@/shared/wire/table-games';

// Calls that move a stake take a `key`. The server carries out each key only once.

export const createTableGameMatch = async (gameType: string, options: TableOptions, key: string) =>
  postOnce<TableMatch>(key, apiPath`/games/${gameType}/create`, options);

export const getTableGameMatchApi = async <State = unknown>(gameType: string, matchId: string) =>
  apiFetch<TableAnswer<State>>(apiPath`/games/${gameType}/${matchId}`);

export const joinTableGameMatch = async (gameType: string, matchId: string, key: string) =>
  postOnce<unknown>(key, apiPath`/games/${gameType}/${matchId}/join`);

export const startTableGameMatch = async <State = unknown>(gameType: string, matchId: string) =>
  postAnew<TableAnswer<State>>(apiPath`/games/${gameType}/${matchId}/start`);

/** With these codes, the server refuses to leave. Asked again without `isWaiting`, it could give up a running match. */
const LEAVE_REFUSALS = ['ALREADY_STARTED', 'INVALID_STATE', 'ACTION_IN_PROGRESS'];

/**
 * Leaves a table. In some games, this also gives up a running match. With `isWaiting`, the user leaves before the start and
 * gets the stake back: if the match has started meanwhile, the server refuses. A server that refuses this field itself gets
 * the request without it.
 */
export const leaveMatch = (path: string, key: string, isWaiting: boolean): Promise<unknown> =>
  postOnce<unknown>(key, path, isWaiting ? { isWaiting } : undefined).catch((error) => {
    const { status = 0, code = '' } = error instanceof ApiError ? error : {};
    const isUnknownField = isWaiting && [400, 422].includes(status) && !LEAVE_REFUSALS.includes(code);
    return isUnknownField ? postAnew<unknown>(path) : Promise.reject(error);
  });

export const leaveTableGameMatch = async (
  gameType: string,
  matchId: string,
  key: string,
  isWaiting: boolean,
) => leaveMatch(apiPath`/games/${gameType}/${matchId}/leave`, key, isWaiting);

/** Gives up a running match. */
export const quitTableGameMatch = async (gameType: string, matchId: string, key: string) =>
  postOnce<unknown>(key, apiPath`/games/${gameType}/${matchId}/quit`);

export const kickTableGamePlayerApi = async (gameType: string, matchId: string, targetUserId: string) =>
  post<TableMatch>(apiPath`/games/${gameType}/${matchId}/kick`, { targetUserId });

export const addBotToTableGameMatchApi = async (gameType: string, matchId: string, difficulty = 'normal') =>
  post<TableMatch>(apiPath`/games/${gameType}/${matchId}/bot`, { difficulty });

export const inviteTableGamePlayerApi = async (gameType: string, matchId: string, inviteeUserId: string) =>
  post<unknown>(apiPath`/games/${gameType}/${matchId}/invite`, { inviteeUserId });

/** Users in the room who can be invited to the table. */
export const getInvitableUsersApi = async (gameType: string, matchId: string) =>
  apiFetch<{ users?: InvitableUser[] }>(apiPath`/games/${gameType}/${matchId}/invitable`);

/** For requests that look for the user's match: some servers answer 404 if there is none. */
export function noneIfMissing(error: unknown): undefined {
  if (!(error instanceof ApiError && error.status === 404)) throw error;
}

export const getActiveTableMatchApi = () =>
  apiFetch<ActiveTable | undefined>('/games/table/active').catch(noneIfMissing);

export const getRoomGamesApi = async (roomId: string) =>
  apiFetch<{ games?: RoomGame[] }>(apiPath`/rooms/${roomId}/games`);
