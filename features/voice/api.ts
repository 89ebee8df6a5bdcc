// Requests the tokens that let a user join the voice server.
import { tell } from '@/lib/api/methods';
import { apiPath } from '@/lib/api/path';
import type { MediaToken } from '@/shared/wire/voice';
import { FATAL_CODES } from './policies/reconnect';
import { sleep } from './policies/retry';
import { type ConnectFailure, codeOf, statusOf } from './policies/transport';

export type { MediaToken } from '@/shared/wire/voice';

export const PREWARM_TTL_MS = 15_000;
const ATTEMPTS = 2;
const RETRY_GAP_MS = 600;
const TOKEN_TIMEOUT_MS = 10_000;
const SYNC_TIMEOUT_MS = 5000;

/** Not used yet: `mark` flags the original error instead. */
export class TokenFetchError extends Error {
  readonly isTokenFetchError = true;

  constructor(
    message: string,
    readonly originalError?: unknown,
  ) {
    super(message);
    if (originalError && typeof originalError === 'object') Object.assign(this, originalError);
    this.name = 'TokenFetchError';
  }
}

/** Marks the error, so that the reconnect rules can tell a failed token request from a failed connection. */
function mark(error: unknown): void {
  try {
    if (error && typeof error === 'object') (error as ConnectFailure).isTokenFetchError = true;
  } catch {
    // A frozen error can't be marked.
  }
}

function isRefusal(error: unknown): boolean {
  const failure = (error ?? {}) as ConnectFailure;
  const status = statusOf(failure);
  return status === 401 || (status === 403 && FATAL_CODES.includes(String(codeOf(failure))));
}

async function fetchMediaTokenWithRetry(path: string): Promise<MediaToken> {
  for (let attempt = 1; ; attempt += 1) {
    try {
      return await tell<MediaToken>(path, undefined, TOKEN_TIMEOUT_MS);
    } catch (error) {
      mark(error);
      if (isRefusal(error) || attempt >= ATTEMPTS) throw error;
      await sleep(RETRY_GAP_MS * attempt);
    }
  }
}

const fetchToken = async (roomId: string): Promise<MediaToken> =>
  fetchMediaTokenWithRetry(apiPath`/media/rooms/${roomId}/token`);

/** The prefetched token. One is enough: a user enters one room at a time. */
const prewarmed = { key: null as string | null, fetch: null as Promise<MediaToken> | null, startedAt: 0 };

const keyOf = (roomId: string, userId: string) => `${roomId}:${userId || 'anon'}`;
const isUsable = (key: string) =>
  prewarmed.key === key && prewarmed.fetch !== null && Date.now() - prewarmed.startedAt < PREWARM_TTL_MS;

/** Requests the token while the room is still loading, so that voice connects sooner. */
export function prewarmMediaToken(roomId: string, userId: string): void {
  const key = keyOf(roomId, userId);
  if (!roomId || isUsable(key)) return;
  const fetch = fetchToken(roomId);
  Object.assign(prewarmed, { key, fetch, startedAt: Date.now() });
  fetch.catch(() => {
    if (prewarmed.key === key) Object.assign(prewarmed, { key: null, fetch: null });
  });
}

export function consumePrewarmedMediaToken(roomId: string, userId: string): Promise<MediaToken> | null {
  if (!isUsable(keyOf(roomId, userId))) return null;
  const { fetch } = prewarmed;
  Object.assign(prewarmed, { key: null, fetch: null });
  return fetch;
}

export const getMediaToken = (roomId: string, userId: string): Promise<MediaToken> =>
  consumePrewarmedMediaToken(roomId, userId) ?? fetchToken(roomId);

export function clearPrewarmedMediaToken(roomId?: string): void {
  if (roomId !== undefined && !prewarmed.key?.startsWith(`${roomId}:`)) return;
  Object.assign(prewarmed, { key: null, fetch: null, startedAt: 0 });
}

export const getPrewarmState = () => ({
  key: prewarmed.key,
  ageMs: prewarmed.startedAt === 0 ? 0 : Date.now() - prewarmed.startedAt,
  hasPromise: prewarmed.fetch !== null,
});

export const renewMediaToken = async (roomId: string): Promise<MediaToken> =>
  fetchMediaTokenWithRetry(apiPath`/media/rooms/${roomId}/renew-token`);

/** Makes the backend check again whether the user's seat lets them publish audio. Resolves to null on failure. */
export async function syncMediaPermissions(roomId: string): Promise<unknown> {
  try {
    const path = apiPath`/media/rooms/${roomId}/sync-permissions`;
    return await tell<unknown>(path, undefined, SYNC_TIMEOUT_MS);
  } catch {
    return null;
  }
}

/** Tells the server that this phone can't use the voice engine. Never fails. */
export async function reportEngineUnavailable(engine: string, reason: string): Promise<unknown> {
  try {
    return await tell<unknown>('/media/engine-unavailable', { engine, reason });
  } catch {
    return { success: false };
  }
}
