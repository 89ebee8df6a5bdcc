// Tables take a stake and hold their people: who sits at one can sit at no other. On lines that lose answers a stake is paid
// once, and the table that it was paid for is found again.
import { getActiveTableMatchApi, quitTableGameMatch } from '@/features/minigames/api';
import { ApiError } from '@/lib/api-error';
import { doOnce } from '@/lib/deeds';
import { t } from '@/lib/i18n/i18n';
import { storage } from '@/lib/mmkv';
import { goBackOrParent } from '@/lib/navigation';
import { showToast } from '@/lib/platform/toast';
import { isOpenQuestion } from '@/lib/server-error';
import { session } from '@/lib/session';
import type { ActiveTable } from '@/shared/wire/table-games';

export type OwnTable = NonNullable<ActiveTable['match']>;

/** The table that the user sits at, of any game. */
export async function ownTable(): Promise<OwnTable | null> {
  const match = (await getActiveTableMatchApi())?.match;
  // A text has a `match` of its own.
  return typeof match === 'object' ? match : null;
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
    ask,
    async look() {
      const own = await ownTable();
      return own?.gameType === gameType ? read(own._id) : undefined;
    },
  });

export const sitDown = <Answer>(matchId: string, ask: Ask<Answer>, read: Read<Answer>): Promise<Answer> =>
  doOnce({
    name: `sit down ${matchId}`,
    ask,
    look: async () => ((await ownTable())?._id === matchId ? read(matchId) : undefined),
  });

/** Leaves a table that waits, or gives up a match that runs. */
export const getUp = (matchId: string, ask: Ask<unknown>): Promise<unknown> =>
  doOnce({
    name: `get up ${matchId}`,
    ask,
    look: async () => (await ownTable())?._id !== matchId || undefined,
  });

/** For a table of any game, seen from another one. */
export const giveUp = ({ _id, gameType }: OwnTable): Promise<unknown> =>
  getUp(_id, (key) => quitTableGameMatch(gameType, _id, key));

/** After these the user may sit at a table all the same. */
export const mayHaveTable = (error: unknown): boolean =>
  isOpenQuestion(error) || (error instanceof ApiError && error.code === 'ALREADY_IN_ACTIVE_MATCH');

// The match that the user plays is remembered until its result was seen: it may end while the application is closed.
const keyOf = (gameType: string) => `tavrio.table.${session.userId()}.${gameType}`;

export const playedLast = (gameType: string): string | undefined => storage.getString(keyOf(gameType));

export function notePlayed(gameType: string, matchId: string): void {
  if (playedLast(gameType) !== matchId) storage.set(keyOf(gameType), matchId);
}

/** Back from a game's own screen. The match runs on, and nothing there shows it. */
export function closeTableScreen(gameType: string): void {
  if (playedLast(gameType)) showToast(t('games:ownMatch.goesOn'));
  goBackOrParent('/(tabs)/games');
}

export const noteSeen = (gameType: string): void => void storage.remove(keyOf(gameType));
