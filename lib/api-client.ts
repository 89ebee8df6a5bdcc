// Every REST call of the application. Caching is the query cache's business.
import { env } from '@/config/env';
import { AppAlert } from './alert';
import { type Answer, type ApiError, errorOfAnswer, isSuccess, parseAnswer } from './api-error';
import { appHeaders, fetchWithTimeout } from './http';
import { session } from './session';
import { renewAccessToken } from './session-refresh';

export { ApiError } from './api-error';
export { apiPath } from './api-path';
export { apiPostJsonWithProgress, UPLOAD_TIMEOUT_MS, type UploadProgress } from './api-upload';
export { REFRESH_REJECTED_STATUSES, refreshAccessToken, refreshStoredSession } from './session-refresh';

export interface ApiOptions {
  method?: string;
  /** Sent as JSON. */
  body?: unknown;
  headers?: Record<string, string>;
  /** Sends no token; a 401 is an ordinary refusal. */
  unauthenticated?: boolean;
  /** Sends the token, yet a 401 neither refreshes nor signs out. */
  noAuthSideEffects?: boolean;
  /** For each attempt. */
  timeoutMs?: number;
  signal?: AbortSignal;
}

const UPDATE_DIALOG_PAUSE_MS = 300_000;

const inflightGets = new Map<string, Promise<unknown>>();
/** How often something has changed on the server, as far as this client knows. */
let changes = 0;

/** Loads asked for from now on share none that began before. Called for every event of the own socket. */
export const noteServerChange = (): void => {
  changes += 1;
};
let updateDialogShownAt = 0;

/** The parsed answer; nothing for a 204. Fails with an `ApiError`, or with the HTTP client's error without a connection. */
export function apiFetch<T = void>(path: string, options: ApiOptions = {}): Promise<T> {
  const isLoad = (options.method ?? 'GET').toUpperCase() === 'GET';
  if (!isLoad) return send<T>(path, options).finally(noteServerChange);
  if (options.signal || options.body !== undefined) return send(path, options);

  // The next user of the phone must not be handed this one's data, nor a load after a change the state before it.
  const key = `${session.userId()} ${changes} ${path}`;
  const running = inflightGets.get(key);
  if (running) return running as Promise<T>;
  const request = send<T>(path, options).finally(() => inflightGets.delete(key));
  inflightGets.set(key, request);
  return request;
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
  const isBanned = error.code === 'DEVICE_BANNED' || error.code === 'ACCOUNT_BANNED';
  if (error.status === 403 && isBanned && isSameUser()) {
    session.logout(`${error.code}@${path}`).catch(() => {});
  }
  if (error.status === 426) askForUpdate(error);
  throw error;
}

function attempt(path: string, options: ApiOptions): Promise<Answer> {
  const { method = 'GET', body, timeoutMs, signal } = options;
  const token = options.unauthenticated ? null : session.accessToken();
  const headers = {
    ...appHeaders(),
    ...(body !== undefined && { 'Content-Type': 'application/json' }),
    ...(token && { Authorization: `Bearer ${token}` }),
    ...options.headers,
  };
  const request = { method, headers, body: body === undefined ? undefined : JSON.stringify(body) };
  return fetchWithTimeout(env.apiBaseUrl + path, request, timeoutMs, signal);
}

function askForUpdate(error: ApiError): void {
  const now = Date.now();
  if (now - updateDialogShownAt <= UPDATE_DIALOG_PAUSE_MS) return;
  updateDialogShownAt = now;
  AppAlert.alert('Update Required', error.message || 'Please update Tavrio to continue.');
}
