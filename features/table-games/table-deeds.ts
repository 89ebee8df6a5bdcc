// Joins and leaves tables. A user can only be at one table at a time. If a response is lost, the stake is
// paid only once, and the table is found again.
import { leaveDrawMatchApi } from '@/features/drawing/drawing-api';
import {
  getActiveTableMatchApi,
  getTableGameMatchApi,
  leaveLudoMatch,
  leaveTableGameMatch,
  quitTableGameMatch,
} from '@/features/minigames/api';
import { showAppToast, useInAppToastStore } from '@/lib/alert';
import { doOnce, onlineOrAfter } from '@/lib/api/deeds';
import { ApiError } from '@/lib/api/error';
import { listOf } from '@/lib/api/json';
import { getLocalizedErrorMessage, isOutcomeUnknown } from '@/lib/api/server-error';
import { clearLatestLudoResult, clearLatestTableResult } from '@/lib/event-buses';
import { t } from '@/lib/i18n/i18n';
import { remember, storage } from '@/lib/mmkv';
import { goBackOrParent } from '@/lib/navigation';
import { showToast } from '@/lib/platform/toast';
import { shouldRetryQuery } from '@/lib/query-client';
import { session } from '@/lib/session';
import { TABLE_GAME_NAMES } from '@/shared/game-names';
import type { ActiveTable } from '@/shared/wire/table-games';

export type OwnTable = NonNullable<ActiveTable['match']>;

/** Returns "You are still at a Carrom table." */
export const stillAtTable = (gameType: string): string =>
  t('games:ownMatch.elsewhere', { game: TABLE_GAME_NAMES[gameType] ?? gameType });

/** The user's current table, of any game. */
export async function ownTable(): Promise<OwnTable | null> {
  const match = (await getActiveTableMatchApi())?.match;
  // If the response is a string, `match` is the string's own method.
  if (typeof match !== 'object') return null;
  // Servers use either name for the drawing game, rooms only "draw".
  return match?.gameType === 'guess-my-drawing' ? { ...match, gameType: 'draw' } : match;
}

/** Retries while opening a game: a temporary error must not hide a table that the user has paid for. */
export async function lookFor<Found>(look: () => Promise<Found>, isWanted: () => boolean): Promise<Found> {
  for (let tries = 0; ; tries += 1) {
    try {
      return await look();
    } catch (error) {
      if (!shouldRetryQuery(tries, error)) throw error;
      await onlineOrAfter(1_000 * 2 ** tries);
      // Another match may be open by now.
      if (!isWanted()) throw error;
    }
  }
}

const isAtTable = (error: unknown): boolean =>
  error instanceof ApiError && error.code === 'ALREADY_IN_ACTIVE_MATCH';

type Ask<Answer> = (key: string) => Promise<Answer>;
/** Loads a match, to replace a response that was lost. */
type Read<Answer> = (matchId: string) => Promise<Answer | undefined>;

/**
 * `isOpen` tells whether the game is still on screen. Once the user has closed it, a lost request isn't repeated: it would
 * pay the stake for a match that they have given up.
 */
export const createTable = <Answer>(
  gameType: string,
  options: object,
  ask: Ask<Answer>,
  read: Read<Answer>,
  isOpen: () => boolean,
): Promise<Answer> =>
  doOnce({
    name: `open ${gameType} ${JSON.stringify(options)}`,
    mayRepeat: 'idempotent',
    isWanted: isOpen,
    send: ask,
    async findResult() {
      const own = await ownTable();
      return own?.gameType === gameType ? read(own._id) : undefined;
    },
  });

/** How often the user has left each table. A repeated "join" would undo that, and pay the stake again. */
const timesLeft = new Map<string, number>();

/** For `isOpen`, see `createTable`. */
export function joinTable<Answer>(
  matchId: string,
  ask: Ask<Answer>,
  read: Read<Answer>,
  isOpen: () => boolean,
): Promise<Answer> {
  const leftBefore = timesLeft.get(matchId);
  return doOnce({
    name: `sit down ${matchId} ${leftBefore}`,
    mayRepeat: 'idempotent',
    isWanted: () => isOpen() && timesLeft.get(matchId) === leftBefore,
    send: ask,
    findResult: async () => ((await ownTable())?._id === matchId ? read(matchId) : undefined),
  });
}

/**
 * Call it when the user could not sit down. The server may only say that they are at some table already, so a toast names
 * it. Rethrows the error.
 */
export async function nameOwnTable(error: unknown, matchId: string): Promise<never> {
  const own = isAtTable(error) ? await ownTable().catch(() => null) : null;
  if (own && own._id !== matchId) showToast(stillAtTable(own.gameType));
  throw error;
}

const isGone = (error: unknown): boolean => error instanceof ApiError && error.status === 404;

/** Leaves a waiting table, or gives up a running match. Also succeeds if the table no longer exists. */
export function leaveTable(matchId: string, ask: Ask<unknown>, isWaiting = false): Promise<unknown> {
  timesLeft.set(matchId, (timesLeft.get(matchId) ?? 0) + 1);
  return doOnce({
    name: `${isWaiting ? 'leave' : 'give up'} ${matchId}`,
    mayRepeat: 'idempotent',
    send: (key) => ask(key).catch((error) => (isGone(error) ? undefined : Promise.reject(error))),
    findResult: async () => (await ownTable())?._id !== matchId || undefined,
  });
}

/** Ludo and the drawing game have a single call for leaving a table and for giving up its match. */
const LEAVING: Record<string, (id: string, key: string, isWaiting: boolean) => Promise<unknown>> = {
  ludo: leaveLudoMatch,
  draw: leaveDrawMatchApi,
};

/** Some servers don't send the status with the user's table. */
const loadStatus = async ({ _id, gameType }: OwnTable) =>
  (await getTableGameMatchApi(gameType, _id).catch(() => undefined))?.match?.status;

/**
 * Leaves the user's table of another game, or gives up its match. If a waiting table has started meanwhile, the
 * user stays there and the table is returned, because they have not agreed to lose the stake.
 */
export async function giveUp(table: OwnTable): Promise<OwnTable | null> {
  const { _id, gameType } = table;
  const leaveIt = LEAVING[gameType];
  const isWaiting = (table.status ?? (leaveIt ? undefined : await loadStatus(table))) === 'waiting';
  const leave = (key: string) => {
    if (leaveIt) return leaveIt(_id, key, isWaiting);
    return isWaiting
      ? leaveTableGameMatch(gameType, _id, key, isWaiting)
      : quitTableGameMatch(gameType, _id, key);
  };
  try {
    await leaveTable(_id, leave, isWaiting);
  } catch (error) {
    if (!(error instanceof ApiError && error.code === 'ALREADY_STARTED')) throw error;
    // The server sends the same code if the host has closed the table.
    const begun = await ownTable();
    if (begun) {
      showToast(getLocalizedErrorMessage(error));
      return begun;
    }
  }
  forgetPlayed(gameType);
  // Don't show the result of a match that the user gave up.
  forgetResult(_id);
  return null;
}

/** Whether the user may be at a table despite this error. */
export const mayHaveTable = (error: unknown): boolean => isOutcomeUnknown(error) || isAtTable(error);

// Remembers the current match until its result was shown: it may end while the application is closed.
const keyOf = (gameType: string) => `tavrio.table.${session.userId()}.${gameType}`;

export const lastPlayedId = (gameType: string): string | undefined => storage.getString(keyOf(gameType));

export function notePlayed(gameType: string, matchId: string): void {
  if (lastPlayedId(gameType) !== matchId) remember(keyOf(gameType), matchId);
}

/** The user's last match if its result was not shown yet. Forgets a match that no longer exists. */
export async function findLast<Match>(
  gameType: string,
  read: (matchId: string) => Promise<Match>,
): Promise<Match | undefined> {
  const matchId = lastPlayedId(gameType);
  if (!matchId) return undefined;
  try {
    return await read(matchId);
  } catch (error) {
    if (error instanceof ApiError && error.status === 404) forgetPlayed(gameType);
    return undefined;
  }
}

/** The match that the user is playing. Only sends a request if one was played on this phone. */
export async function runningTable(): Promise<OwnTable | null> {
  if (!Object.keys(TABLE_GAME_NAMES).some(lastPlayedId)) return null;
  const own = await ownTable();
  return own && lastPlayedId(own.gameType) === own._id ? own : null;
}

/** Tells a user who has left the room during a match that it continues, because their stake is still in it. */
export async function tellOfRunningTable(): Promise<void> {
  const table = await runningTable().catch(() => null);
  if (!table) return;
  const title = stillAtTable(table.gameType);
  // Two ways out of a game may report it at the same time.
  if (useInAppToastStore.getState().currentToast?.title !== title)
    showAppToast(title, t('games:ownMatch.goesOn'));
}

/** Leaves the game's screen. If the user is in a match, a toast says that it continues. */
export function closeTableScreen(gameType: string): void {
  if (lastPlayedId(gameType)) showToast(t('games:ownMatch.goesOn'));
  goBackOrParent('/(tabs)/games');
}

/**
 * Makes sure that a result doesn't appear again, in no game: the event "GAME_RESULT" reports matches of all games, and may
 * not name the game.
 */
export function forgetResult(matchId: string): void {
  clearLatestTableResult(matchId);
  clearLatestLudoResult(matchId);
}

interface Participants {
  players?: { userId: unknown }[];
  ranks?: { userId: unknown }[];
  winnerUserIds?: unknown[];
}

const idsIn = ({ players, ranks, winnerUserIds }: Participants): string[] =>
  [...listOf(players), ...listOf(ranks)]
    .map(({ userId }) => userId)
    .concat(listOf(winnerUserIds))
    .map(String);

/** Whether the user has or had a seat in the match of an event. Everybody in a room gets the events of its matches. */
export const hasPlayed = (event: Participants): boolean => idsIn(event).includes(session.userId() ?? '');

/** Whether to show the result of an ended match. If it names nobody, it counts as the user's, unless it was cancelled. */
export const isOwnResult = (event: Participants & { status?: string }): boolean =>
  hasPlayed(event) || (event.status !== 'cancelled' && idsIn(event).length === 0);

/** Forgets the match of `notePlayed`. Call it when its result was shown, or when the user has given up. */
export const forgetPlayed = (gameType: string): void => void storage.remove(keyOf(gameType));
