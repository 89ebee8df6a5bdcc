// API calls for matches of all table games.

import { apiFetch, apiPath } from '@/lib/api/client';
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

/**
 * With `isWaiting`, the user leaves before the start and gets the stake back. If the match has started
 * meanwhile, the server refuses. In some games, this call is also used to give up a running match.
 */
export const leaveTableGameMatch = async (
  gameType: string,
  matchId: string,
  key: string,
  isWaiting: boolean,
) => postOnce<unknown>(key, apiPath`/games/${gameType}/${matchId}/leave`, { isWaiting });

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

export const getActiveTableMatchApi = () => apiFetch<ActiveTable>('/games/table/active');

export const getRoomGamesApi = async (roomId: string) =>
  apiFetch<{ games?: RoomGame[] }>(apiPath`/rooms/${roomId}/games`);
