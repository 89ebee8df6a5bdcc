// API calls of Ludo. Moves and changes return the updated match.

import { apiFetch, apiPath } from '@/lib/api/client';
import { postAnew, postOnce, tell } from '@/lib/api/methods';
import { normalizeLudoMatch } from '@/lib/event-buses';
import type { LudoOptions } from '@/shared/wire/table-games';
import { leaveMatch, noneIfMissing } from './table-matches';

/** Timeout of moves. Turns are short, so a lost response must fail early. */
export const IN_TURN_MS = 5_000;

const change = async (path: string, body?: unknown, timeoutMs?: number) =>
  normalizeLudoMatch(await postAnew<unknown>(path, body, timeoutMs));

/** Sends a call that moves a stake. The server carries out each key only once. */
const changeOnce = async (key: string, path: string, body?: unknown) =>
  normalizeLudoMatch(await postOnce<unknown>(key, path, body));

export const createLudoMatch = async (options: LudoOptions, key: string) =>
  changeOnce(key, '/games/ludo/create', options);

export const joinLudoMatch = async (matchId: string, key: string) =>
  changeOnce(key, apiPath`/games/ludo/${matchId}/join`);

export const startLudoMatch = async (matchId: string) => change(apiPath`/games/ludo/${matchId}/start`);

export const rollLudoDice = async (matchId: string) =>
  change(apiPath`/games/ludo/${matchId}/roll`, undefined, IN_TURN_MS);

export const moveLudoToken = async (matchId: string, tokenIndex: number) =>
  change(apiPath`/games/ludo/${matchId}/move`, { tokenIndex }, IN_TURN_MS);

export const useLudoItemApi = async (
  matchId: string,
  itemType: string,
  options: Record<string, unknown> = {},
) => change(apiPath`/games/ludo/${matchId}/item`, { itemType, options });

/** Lets the server make the user's move after their time has run out. */
export const autoPlayLudoTurn = async (matchId: string) => change(apiPath`/games/ludo/${matchId}/auto-play`);

/** Stops the server from playing for the user. */
export const takeLudoControlApi = async (matchId: string) =>
  change(apiPath`/games/ludo/${matchId}/take-control`);

/** Leaving a running match loses the stake. */
export const leaveLudoMatch = async (matchId: string, key: string, isWaiting: boolean) =>
  normalizeLudoMatch(await leaveMatch(apiPath`/games/ludo/${matchId}/leave`, key, isWaiting));

/** Stops watching a match. Never fails, because nothing depends on it. */
export const leaveLudoSpectate = async (matchId: string): Promise<unknown> => {
  try {
    return await tell<unknown>(apiPath`/games/ludo/${matchId}/spectate/leave`);
  } catch {
    return { ok: true };
  }
};

export async function getActiveLudoMatch() {
  const path = '/games/ludo/active';
  const answer = await apiFetch<{ activeMatch?: unknown } | undefined>(path).catch(noneIfMissing);
  return { activeMatch: normalizeLudoMatch(answer?.activeMatch ?? answer) };
}

export const getLudoMatchDetails = async (matchId: string) =>
  normalizeLudoMatch(await apiFetch<unknown>(apiPath`/games/ludo/${matchId}`));
