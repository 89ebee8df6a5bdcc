// Sends every REST call of the application: headers, session refresh, errors. Caching is left to the query cache.
import { env } from '@/config/env';
import { AppAlert } from '../alert';
import { session } from '../session';
import { readServerClock } from '../time/server-clock';
import { type Answer, type ApiError, errorOfAnswer, isSuccess, parseAnswer } from './error';
import { appHeaders, fetchWithTimeout } from './http';
import { jsonOf } from './json';
import { KEY_HEADER, writeOnce } from './once';
import { renewAccessToken } from './session-refresh';
import { dedupeInflight, noteServerChange } from './share-inflight';

export { ApiError } from './error';
export { apiPath } from './path';
export { REFRESH_REJECTED_STATUSES, refreshAccessToken, refreshStoredSession } from './session-refresh';
export { noteServerChange } from './share-inflight';
export { apiPostJsonWithProgress, putFile, UPLOAD_TIMEOUT_MS, type UploadProgress } from './upload';

export interface ApiOptions {
  method?: string;
  /** Sent as JSON. */
  body?: unknown;
  headers?: Record<string, string>;
  /** Sends no token; a 401 is an ordinary refusal. */
  unauthenticated?: boolean;
  /** Sends the token, yet a 401 neither refreshes nor signs out. */
  noAuthSideEffects?: boolean;
  /** Time limit for each attempt. */
  timeoutMs?: number;
  signal?: AbortSignal;
  /** Idempotency key of a write; false if it may safely arrive twice. By default `once.ts` makes one. */
  key?: string | false;
  /** For a POST that sets a state: a second press is a new request, even if the response to the first one was lost. */
  isAlwaysNew?: boolean;
  /** The turn of the game that a move belongs to. A second press in the same turn repeats the same request. */
  turn?: unknown;
}

/** Here, the code "ACCOUNT_BANNED" means that the receiver is banned, not the user. */
const CHAT_GIFT = /^\/(messages|groups\/[^/]+)\/gifts$/;

const UPDATE_DIALOG_PAUSE_MS = 300_000;

let updateDialogShownAt = 0;

/**
 * Resolves to the parsed response, or to undefined for a 204. Rejects with an `ApiError`, or with a `TypeError` if the
 * connection was lost.
 */
export function apiFetch<T = void>(path: string, options: ApiOptions = {}): Promise<T> {
  const method = (options.method ?? 'GET').toUpperCase();
  if (method !== 'GET') {
    const write = (key?: string) => send<T>(path, { ...options, key });
    return writeOnce({ ...options, method, path }, write).finally(noteServerChange);
  }
  if (options.signal || options.body !== undefined) return send(path, options);
  return dedupeInflight(`GET ${path}`, () => send<T>(path, options));
}

async function send<T>(path: string, options: ApiOptions): Promise<T> {
  const userId = session.userId();
  const token = session.accessToken();
  const isSameUser = () => userId === null || userId === session.userId();

  let answer = await attempt(path, options);
  if (answer.status === 401 && !options.unauthenticated && !options.noAuthSideEffects) {
    const mayRepeat = await renewAccessToken(token, `session_revoked@${path}`);
    if (mayRepeat && isSameUser()) answer = await attempt(path, options);
  }

  if (answer.status === 204) return undefined as T;
  if (isSuccess(answer)) return parseAnswer<T>(answer);

  const error = errorOfAnswer(answer);
  const isOwnBan = error.code === 'ACCOUNT_BANNED' && !CHAT_GIFT.test(path);
  const isBanned = error.code === 'DEVICE_BANNED' || isOwnBan;
  if (error.status === 403 && isBanned && isSameUser()) {
    session.logout(`${error.code}@${path}: ${error.message}`).catch(() => {});
  }
  if (error.status === 426) askForUpdate(error);
  throw error;
}

function attempt(path: string, options: ApiOptions): Promise<Answer> {
  const { method = 'GET', body, timeoutMs, signal, key } = options;
  const token = options.unauthenticated ? null : session.accessToken();
  const headers = {
    ...appHeaders(),
    ...(body !== undefined && { 'Content-Type': 'application/json' }),
    ...(token && { Authorization: `Bearer ${token}` }),
    ...(key && { [KEY_HEADER]: key }),
    ...options.headers,
  };
  const request = { method, headers, body: body === undefined ? undefined : jsonOf(body) };
  const answer = fetchWithTimeout(env.apiBaseUrl + path, request, timeoutMs, signal);
  // Returns the same response, after setting the server's clock from it.
  return readServerClock(answer, method === 'GET');
}

function askForUpdate(error: ApiError): void {
  const now = Date.now();
  if (now - updateDialogShownAt <= UPDATE_DIALOG_PAUSE_MS) return;
  updateDialogShownAt = now;
  AppAlert.alert('Update Required', error.message || 'Please update Tavrio to continue.');
}
