// The moves of each table game.

import { apiFetch, apiPath } from '@/lib/api/client';
import { post, postAnew } from '@/lib/api/methods';
import type {
  SpyState,
  TeenPattiState,
  TriviaAnswer,
  TriviaCategory,
  ViruColor,
  ViruState,
} from '@/shared/wire/party-games';
import type { CarromShot, PoolShot, ShotAnswer, TablePlayer } from '@/shared/wire/table-games';
import { IN_TURN_MS } from './ludo';

/** Half of a shooter's turn: what has no answer by then is played again. */
const SHOT_MS = 10_000;

/** A wild card needs the colour that it stands for. */
export const viruPlayCard = async (matchId: string, cardId: string, chosenWildColor?: ViruColor) =>
  postAnew<ViruState | undefined>(
    apiPath`/games/viru/${matchId}/play`,
    { cardId, chosenWildColor },
    IN_TURN_MS,
  );

export const viruDrawCard = async (matchId: string) =>
  postAnew<ViruState | undefined>(apiPath`/games/viru/${matchId}/draw`, undefined, IN_TURN_MS);

/** Who has not moved in time has packed, and the stake is lost. */
const teenPatti = (path: string, body?: unknown) =>
  postAnew<{ state: TeenPattiState }>(path, body, IN_TURN_MS);

export const teenPattiSeeCardsApi = async (matchId: string) =>
  teenPatti(apiPath`/games/teen-patti/${matchId}/see-cards`);

/** Blind players have 1 and 2, who has seen the cards 2 and 4. */
export const teenPattiChaalApi = async (matchId: string, multiplier: 1 | 2 | 4 = 1) =>
  teenPatti(apiPath`/games/teen-patti/${matchId}/chaal`, { multiplier });

export const teenPattiPackApi = async (matchId: string) =>
  teenPatti(apiPath`/games/teen-patti/${matchId}/pack`);

export const teenPattiRequestSideshowApi = async (matchId: string) =>
  teenPatti(apiPath`/games/teen-patti/${matchId}/sideshow`);

export const teenPattiResolveSideshowApi = async (matchId: string, accept: boolean) =>
  teenPatti(apiPath`/games/teen-patti/${matchId}/sideshow/resolve`, { accept });

export const teenPattiShowApi = async (matchId: string) =>
  teenPatti(apiPath`/games/teen-patti/${matchId}/show`);

export const spyGetStateApi = async (matchId: string) =>
  apiFetch<SpyState>(apiPath`/games/who-is-the-spy/${matchId}/state`);

/** Clues are mostly spoken. */
export const spyDescribeApi = async (matchId: string, clue?: string) =>
  postAnew<unknown>(apiPath`/games/who-is-the-spy/${matchId}/describe`, { clue });

export const spyVoteApi = async (matchId: string, targetUserId: string) =>
  postAnew<unknown>(apiPath`/games/who-is-the-spy/${matchId}/vote`, { targetUserId });

export const spyGuessApi = async (matchId: string, guessedWord: string) =>
  postAnew<unknown>(apiPath`/games/who-is-the-spy/${matchId}/guess`, { guessedWord });

export const startRoomTrivia = async (roomId: string, lang = 'en', category: TriviaCategory = 'all') =>
  postAnew<TriviaAnswer>('/games/trivia/room/start', { roomId, lang, category });

export const startSoloTrivia = async (lang = 'en', category: TriviaCategory = 'all') =>
  postAnew<TriviaAnswer>('/games/trivia/solo/start', { lang, category });

export const getActiveRoomTrivia = async (roomId: string) =>
  apiFetch<TriviaAnswer | undefined>(apiPath`/games/trivia/room/${roomId}/active`);

/** By the place at which the option is shown. */
export const submitTriviaAnswerApi = async (
  roundId: string,
  questionIndex: number,
  chosenDisplayIndex: number,
) => post<unknown>(apiPath`/games/trivia/${roundId}/answer`, { questionIndex, chosenDisplayIndex });

export const executeCarromShotApi = async <State = unknown>(matchId: string, shot: CarromShot) =>
  post<ShotAnswer<State>>(apiPath`/games/carrom/${matchId}/shot`, shot, SHOT_MS);

/** Ends the server's playing for the user. */
export const takeCarromControlApi = async (matchId: string) =>
  postAnew<{ players?: TablePlayer[] }>(apiPath`/games/carrom/${matchId}/take-control`);

export const executePoolShotApi = async <State = unknown>(matchId: string, shot: PoolShot) =>
  post<ShotAnswer<State, Omit<PoolShot, 'expectedSeq'>>>(apiPath`/games/pool/${matchId}/shot`, shot, SHOT_MS);

export const takePoolControlApi = async (matchId: string) =>
  postAnew<{ players?: TablePlayer[] }>(apiPath`/games/pool/${matchId}/take-control`);
