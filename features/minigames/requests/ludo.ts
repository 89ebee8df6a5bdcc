// Ludo has calls of its own; each answers the match as it is then.

import { apiFetch, apiPath } from '@/lib/api/client';
import { postAnew, postOnce, tell } from '@/lib/api/methods';
import { normalizeLudoMatch } from '@/lib/event-buses';
import type { LudoOptions } from '@/shared/wire/table-games';

/** A turn is short: the table waits no longer for an answer that got lost. */
export const IN_TURN_MS = 5_000;

const change = async (path: string, body?: unknown, timeoutMs?: number) =>
  normalizeLudoMatch(await postAnew<unknown>(path, body, timeoutMs));

/** What moves a stake is carried out once for each key. */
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

/** Has the server play the own turn that has run out. */
export const autoPlayLudoTurn = async (matchId: string) => change(apiPath`/games/ludo/${matchId}/auto-play`);

/** Ends the server's playing for the user. */
export const takeLudoControlApi = async (matchId: string) =>
  change(apiPath`/games/ludo/${matchId}/take-control`);

/** Of a match that runs, the stake is lost. Who leaves one that `isWaiting` stays where it has begun meanwhile. */
export const leaveLudoMatch = async (matchId: string, key: string, isWaiting: boolean) =>
  changeOnce(key, apiPath`/games/ludo/${matchId}/leave`, { isWaiting });

/** Never fails: nobody waits for a spectator to be gone. */
export const leaveLudoSpectate = async (matchId: string): Promise<unknown> => {
  try {
    return await tell<unknown>(apiPath`/games/ludo/${matchId}/spectate/leave`);
  } catch {
    return { ok: true };
  }
};

export async function getActiveLudoMatch() {
  const answer = await apiFetch<{ activeMatch?: unknown } | undefined>('/games/ludo/active');
  return { activeMatch: normalizeLudoMatch(answer?.activeMatch ?? answer) };
}

export const getLudoMatchDetails = async (matchId: string) =>
  normalizeLudoMatch(await apiFetch<unknown>(apiPath`/games/ludo/${matchId}`));
