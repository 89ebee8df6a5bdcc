// The calls of Guess My Drawing; unlike the other tables it has a family of its own.
import { apiFetch, apiPath } from '@/lib/api/client';
import { post, postAnew, postOnce } from '@/lib/api/methods';
import type {
  CanvasSnapshot,
  DrawMatchState,
  DrawOptions,
  FillTap,
  StrokePiece,
} from '@/shared/wire/drawing';

/** A turn is short: the canvas waits no longer for an answer that got lost. */
const IN_TURN_MS = 5_000;

// What moves a stake, or leaves its mark on the canvas, is carried out once for each key.

export const createDrawMatchApi = async (options: DrawOptions, key: string) =>
  postOnce<{ matchId: string }>(key, '/api/minigames/draw/create', options);

export const joinDrawMatchApi = async (id: string, key: string) =>
  postOnce(key, apiPath`/api/minigames/draw/${id}/join`);
/** Who leaves a table that `isWaiting` stays where the match has begun meanwhile. */
export const leaveDrawMatchApi = async (id: string, key: string, isWaiting: boolean) =>
  postOnce(key, apiPath`/api/minigames/draw/${id}/leave`, { isWaiting });
/** Also begins another match after the last one. */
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
