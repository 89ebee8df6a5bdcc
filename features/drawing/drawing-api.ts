// Requests of Guess My Drawing. Unlike the other table games, it has endpoints of its own.
import { leaveMatch } from '@/features/minigames/api';
import { apiFetch, apiPath } from '@/lib/api/client';
import { post, postAnew, postOnce } from '@/lib/api/methods';
import type {
  CanvasSnapshot,
  DrawMatchState,
  DrawOptions,
  FillTap,
  StrokePiece,
} from '@/shared/wire/drawing';

/** Turns are short, so requests for the canvas get less time than others. */
const IN_TURN_MS = 5_000;

// Requests that move a stake or change the canvas carry an idempotency key.

export const createDrawMatchApi = async (options: DrawOptions, key: string) =>
  postOnce<{ matchId: string }>(key, '/api/minigames/draw/create', options);

export const joinDrawMatchApi = async (id: string, key: string) =>
  postOnce(key, apiPath`/api/minigames/draw/${id}/join`);
/** Leaving a running match loses the stake. */
export const leaveDrawMatchApi = async (id: string, key: string, isWaiting: boolean) =>
  leaveMatch(apiPath`/api/minigames/draw/${id}/leave`, key, isWaiting);
/** Also starts a rematch. */
export const startDrawMatchApi = async (id: string, key: string) =>
  postOnce(key, apiPath`/api/minigames/draw/${id}/start`);

export const chooseWordApi = async (id: string, wordIndex: number) =>
  postAnew(apiPath`/api/minigames/draw/${id}/choose-word`, { wordIndex });
export const skipArtistTurnApi = async (id: string) => postAnew(apiPath`/api/minigames/draw/${id}/skip`);

export const sendStrokeApi = async (id: string, piece: StrokePiece, key: string) =>
  postOnce(key, apiPath`/api/minigames/draw/${id}/stroke`, piece, IN_TURN_MS);
export const sendFillApi = async (id: string, tap: FillTap, key: string) =>
  postOnce(key, apiPath`/api/minigames/draw/${id}/fill`, tap, IN_TURN_MS);
export const sendUndoApi = async (id: string, key: string) =>
  postOnce(key, apiPath`/api/minigames/draw/${id}/undo`, undefined, IN_TURN_MS);
export const sendClearApi = async (id: string, key: string) =>
  postOnce(key, apiPath`/api/minigames/draw/${id}/clear`, undefined, IN_TURN_MS);

export const submitGuessApi = async (id: string, guess: string) =>
  postAnew<unknown>(apiPath`/api/minigames/draw/${id}/guess`, { guess });
export const reportDrawingApi = async (id: string, reason: string) =>
  post(apiPath`/api/minigames/draw/${id}/report`, { reason });

export const getDrawStateApi = async (id: string) =>
  apiFetch<DrawMatchState>(apiPath`/api/minigames/draw/${id}/state`);
export const getCanvasSnapshotApi = async (id: string) =>
  apiFetch<CanvasSnapshot>(apiPath`/api/minigames/draw/${id}/snapshot`);
