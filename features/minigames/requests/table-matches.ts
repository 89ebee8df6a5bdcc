// Matches of every game that is played at a table.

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

// What moves a stake is carried out once for each key.

export const createTableGameMatch = async (gameType: string, options: TableOptions, key: string) =>
  postOnce<TableMatch>(key, apiPath`/games/${gameType}/create`, options);

export const getTableGameMatchApi = async <State = unknown>(gameType: string, matchId: string) =>
  apiFetch<TableAnswer<State>>(apiPath`/games/${gameType}/${matchId}`);

export const joinTableGameMatch = async (gameType: string, matchId: string, key: string) =>
  postOnce<unknown>(key, apiPath`/games/${gameType}/${matchId}/join`);

export const startTableGameMatch = async <State = unknown>(gameType: string, matchId: string) =>
  postAnew<TableAnswer<State>>(apiPath`/games/${gameType}/${matchId}/start`);

/** `isWaiting`: the stake comes back, or nobody gets up where the match has begun meanwhile. Some games also end by this call. */
export const leaveTableGameMatch = async (
  gameType: string,
  matchId: string,
  key: string,
  isWaiting: boolean,
) => postOnce<unknown>(key, apiPath`/games/${gameType}/${matchId}/leave`, { isWaiting });

/** Gives up a match that runs. */
export const quitTableGameMatch = async (gameType: string, matchId: string, key: string) =>
  postOnce<unknown>(key, apiPath`/games/${gameType}/${matchId}/quit`);

export const kickTableGamePlayerApi = async (gameType: string, matchId: string, targetUserId: string) =>
  post<TableMatch>(apiPath`/games/${gameType}/${matchId}/kick`, { targetUserId });

export const addBotToTableGameMatchApi = async (gameType: string, matchId: string, difficulty = 'normal') =>
  post<TableMatch>(apiPath`/games/${gameType}/${matchId}/bot`, { difficulty });

export const inviteTableGamePlayerApi = async (gameType: string, matchId: string, inviteeUserId: string) =>
  post<unknown>(apiPath`/games/${gameType}/${matchId}/invite`, { inviteeUserId });

/** The people in the room who may be asked to the table. */
export const getInvitableUsersApi = async (gameType: string, matchId: string) =>
  apiFetch<{ users?: InvitableUser[] }>(apiPath`/games/${gameType}/${matchId}/invitable`);

export const getActiveTableMatchApi = () => apiFetch<ActiveTable>('/games/table/active');

export const getRoomGamesApi = async (roomId: string) =>
  apiFetch<{ games?: RoomGame[] }>(apiPath`/rooms/${roomId}/games`);
