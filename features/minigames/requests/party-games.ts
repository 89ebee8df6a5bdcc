// API calls for the moves in Viru, Teen Patti, Who is the Spy, carrom and pool, and for trivia.

import { apiFetch, apiPath } from '@/lib/api/client';
import { post, postAnew, postInTurn } from '@/lib/api/methods';
import type {
  SpyState,
  TeenPattiState,
  TriviaCategory,
  TriviaResponse,
  ViruColor,
  ViruState,
} from '@/shared/wire/party-games';
import type { CarromShot, PoolShot, ServerTime, ShotAnswer, TablePlayer } from '@/shared/wire/table-games';
import { IN_TURN_MS } from './ludo';

/** Timeout of a shot: half of a player's turn, so that a shot without a response can be repeated. */
const SHOT_MS = 10_000;

/** A wild card needs `chosenWildColor`. */
export const viruPlayCard = async (matchId: string, cardId: string, chosenWildColor?: ViruColor) =>
  postAnew<ViruState | undefined>(
    apiPath`/games/viru/${matchId}/play`,
    { cardId, chosenWildColor },
    IN_TURN_MS,
  );

/** Identifies a turn by the time at which it ends. A second press in the same turn is no second move. */
type Turn = ServerTime | null;

export const viruDrawCard = async (matchId: string, turn?: Turn) =>
  postInTurn<ViruState | undefined>(turn, apiPath`/games/viru/${matchId}/draw`, undefined, IN_TURN_MS);

/** Calls for Teen Patti. They time out early, because a player who misses the turn loses the stake. */
const teenPatti = (path: string, turn?: Turn, body?: unknown) =>
  postInTurn<{ state: TeenPattiState }>(turn, path, body, IN_TURN_MS);

export const teenPattiSeeCardsApi = async (matchId: string, turn?: Turn) =>
  teenPatti(apiPath`/games/teen-patti/${matchId}/see-cards`, turn);

/** Bets a multiple of the current stake: 1 or 2 without having seen one's cards, otherwise 2 or 4. */
export const teenPattiChaalApi = async (matchId: string, multiplier: 1 | 2 | 4 = 1, turn?: Turn) =>
  teenPatti(apiPath`/games/teen-patti/${matchId}/chaal`, turn, { multiplier });

/** Folds. */
export const teenPattiPackApi = async (matchId: string, turn?: Turn) =>
  teenPatti(apiPath`/games/teen-patti/${matchId}/pack`, turn);

/** Asks the previous player to compare cards in secret. The weaker hand folds. */
export const teenPattiRequestSideshowApi = async (matchId: string, turn?: Turn) =>
  teenPatti(apiPath`/games/teen-patti/${matchId}/sideshow`, turn);

export const teenPattiResolveSideshowApi = async (matchId: string, accept: boolean, turn?: Turn) =>
  teenPatti(apiPath`/games/teen-patti/${matchId}/sideshow/resolve`, turn, { accept });

/** Compares the hands of the last two players, which ends the match. */
export const teenPattiShowApi = async (matchId: string, turn?: Turn) =>
  teenPatti(apiPath`/games/teen-patti/${matchId}/show`, turn);

export const spyGetStateApi = async (matchId: string) =>
  apiFetch<SpyState>(apiPath`/games/who-is-the-spy/${matchId}/state`);

/** `clue` is optional, because most players say it aloud. */
export const spyDescribeApi = async (matchId: string, clue?: string) =>
  postAnew<unknown>(apiPath`/games/who-is-the-spy/${matchId}/describe`, { clue }, IN_TURN_MS);

export const spyVoteApi = async (matchId: string, targetUserId: string) =>
  postAnew<unknown>(apiPath`/games/who-is-the-spy/${matchId}/vote`, { targetUserId });

export const spyGuessApi = async (matchId: string, guessedWord: string) =>
  postAnew<unknown>(apiPath`/games/who-is-the-spy/${matchId}/guess`, { guessedWord });

export const startRoomTrivia = async (roomId: string, lang = 'en', category: TriviaCategory = 'all') =>
  postAnew<TriviaResponse>('/games/trivia/room/start', { roomId, lang, category });

export const startSoloTrivia = async (lang = 'en', category: TriviaCategory = 'all') =>
  postAnew<TriviaResponse>('/games/trivia/solo/start', { lang, category });

export const getActiveRoomTrivia = async (roomId: string) =>
  apiFetch<TriviaResponse | undefined>(apiPath`/games/trivia/room/${roomId}/active`);

/** `chosenDisplayIndex` is the position at which the option was shown. */
export const submitTriviaAnswerApi = async (
  roundId: string,
  questionIndex: number,
  chosenDisplayIndex: number,
) => post<unknown>(apiPath`/games/trivia/${roundId}/answer`, { questionIndex, chosenDisplayIndex });

export const executeCarromShotApi = async <State = unknown>(matchId: string, shot: CarromShot) =>
  post<ShotAnswer<State>>(apiPath`/games/carrom/${matchId}/shot`, shot, SHOT_MS);

/** Stops the server from playing for the user. */
export const takeCarromControlApi = async (matchId: string) =>
  postAnew<{ players?: TablePlayer[] }>(apiPath`/games/carrom/${matchId}/take-control`);

export const executePoolShotApi = async <State = unknown>(matchId: string, shot: PoolShot) =>
  post<ShotAnswer<State, Omit<PoolShot, 'expectedSeq'>>>(apiPath`/games/pool/${matchId}/shot`, shot, SHOT_MS);

export const takePoolControlApi = async (matchId: string) =>
  postAnew<{ players?: TablePlayer[] }>(apiPath`/games/pool/${matchId}/take-control`);
