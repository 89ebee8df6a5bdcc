// Tables take a stake and hold their people: who sits at one can sit at no other. On lines that lose answers a stake is paid
// once, and the table that it was paid for is found again.
import { getActiveTableMatchApi, leaveTableGameMatch, quitTableGameMatch } from '@/features/minigames/api';
import { doOnce, onlineOrAfter } from '@/lib/api/deeds';
import { ApiError } from '@/lib/api/error';
import { getLocalizedErrorMessage, isOpenQuestion } from '@/lib/api/server-error';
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

/** "You are still at a Carrom table." */
export const stillAtTable = (gameType: string): string =>
  t('games:ownMatch.elsewhere', { game: TABLE_GAME_NAMES[gameType] ?? gameType });

/** The table that the user sits at, of any game. */
export async function ownTable(): Promise<OwnTable | null> {
  const match = (await getActiveTableMatchApi())?.match;
  // A text has a `match` of its own.
  return typeof match === 'object' ? match : null;
}

/** For who opens a game: one bad moment must not hide the table that a stake was paid for. */
export async function lookFor<Found>(look: () => Promise<Found>, isWanted: () => boolean): Promise<Found> {
  for (let tries = 0; ; tries += 1) {
    try {
      return await look();
    } catch (error) {
      if (!shouldRetryQuery(tries, error)) throw error;
      await onlineOrAfter(1_000 * 2 ** tries);
      // Another match may be on show by now.
      if (!isWanted()) throw error;
    }
  }
}

type Ask<Answer> = (key: string) => Promise<Answer>;
/** Reads a match: what stands for an answer that was lost. */
type Read<Answer> = (matchId: string) => Promise<Answer | undefined>;

export const openTable = <Answer>(
  gameType: string,
  options: object,
  ask: Ask<Answer>,
  read: Read<Answer>,
): Promise<Answer> =>
  doOnce({
    name: `open ${gameType} ${JSON.stringify(options)}`,
    mayRepeat: 'single',
    ask,
    async look() {
      const own = await ownTable();
      return own?.gameType === gameType ? read(own._id) : undefined;
    },
  });

export const sitDown = <Answer>(matchId: string, ask: Ask<Answer>, read: Read<Answer>): Promise<Answer> =>
  doOnce({
    name: `sit down ${matchId}`,
    mayRepeat: 'single',
    ask,
    look: async () => ((await ownTable())?._id === matchId ? read(matchId) : undefined),
  });

const isGone = (error: unknown): boolean => error instanceof ApiError && error.status === 404;

/** Leaves a table that waits, or gives up a match that runs: two different wishes. Who is at one that is no more has left it. */
export const getUp = (matchId: string, ask: Ask<unknown>, isWaiting = false): Promise<unknown> =>
  doOnce({
    name: `${isWaiting ? 'leave' : 'give up'} ${matchId}`,
    mayRepeat: 'single',
    ask: (key) => ask(key).catch((error) => (isGone(error) ? undefined : Promise.reject(error))),
    look: async () => (await ownTable())?._id !== matchId || undefined,
  });

/**
 * For a table of any game, seen from another one. Gives the table back that has begun meanwhile: nobody has agreed yet to
 * lose its stake.
 */
export async function giveUp(table: OwnTable): Promise<OwnTable | null> {
  const { _id, gameType } = table;
  const isWaiting = table.status === 'waiting';
  const leave = (key: string) =>
    isWaiting ? leaveTableGameMatch(gameType, _id, key, isWaiting) : quitTableGameMatch(gameType, _id, key);
  try {
    await getUp(_id, leave, isWaiting);
  } catch (error) {
    if (!(error instanceof ApiError && error.code === 'ALREADY_STARTED')) throw error;
    // The same is said of one that its host has closed.
    const begun = await ownTable();
    if (begun) {
      showToast(getLocalizedErrorMessage(error));
      return begun;
    }
  }
  noteSeen(gameType);
  // Its end is no news to who gave it up.
  clearLatestTableResult(_id);
  clearLatestLudoResult(_id);
  return null;
}

/** After these the user may sit at a table all the same. */
export const mayHaveTable = (error: unknown): boolean =>
  isOpenQuestion(error) || (error instanceof ApiError && error.code === 'ALREADY_IN_ACTIVE_MATCH');

// The match that the user plays is remembered until its result was seen: it may end while the application is closed.
const keyOf = (gameType: string) => `tavrio.table.${session.userId()}.${gameType}`;

export const playedLast = (gameType: string): string | undefined => storage.getString(keyOf(gameType));

export function notePlayed(gameType: string, matchId: string): void {
  if (playedLast(gameType) !== matchId) remember(keyOf(gameType), matchId);
}

/** The match that the user played last, unless its end was seen. One that is no more is forgotten. */
export async function findLast<Match>(
  gameType: string,
  read: (matchId: string) => Promise<Match>,
): Promise<Match | undefined> {
  const matchId = playedLast(gameType);
  if (!matchId) return undefined;
  try {
    return await read(matchId);
  } catch (error) {
    if (error instanceof ApiError && error.status === 404) noteSeen(gameType);
    return undefined;
  }
}

/** The match that runs with the user in it. Only who has seen it on this phone has to wait for the answer. */
export async function runningTable(): Promise<OwnTable | null> {
  if (!Object.keys(TABLE_GAME_NAMES).some(playedLast)) return null;
  const own = await ownTable();
  return own && playedLast(own.gameType) === own._id ? own : null;
}

/** Back from a game's own screen. The match runs on, and nothing there shows it. */
export function closeTableScreen(gameType: string): void {
  if (playedLast(gameType)) showToast(t('games:ownMatch.goesOn'));
  goBackOrParent('/(tabs)/games');
}

export const noteSeen = (gameType: string): void => void storage.remove(keyOf(gameType));
