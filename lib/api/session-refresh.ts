// Refreshes the session. All requests and sockets that need it at the same time share one refresh.
import { env } from '@/config/env';
import type { SessionRecord } from '@/shared/wire/account';
import { isJwtExpired } from '../jwt';
import { inOneTabAtATime } from '../platform/tab-lock';
import { session } from '../session';
import { ApiError, isSuccess, parseAnswer } from './error';
import { appHeaders, fetchWithTimeout } from './http';

/** These responses to a refresh end the session. After any other failure it is kept. */
export const REFRESH_REJECTED_STATUSES = [400, 401, 403];

interface Outcome {
  record: SessionRecord | null;
  /** The stored session can no longer be refreshed, or there is none. */
  hasEnded: boolean;
}

let pending: Promise<Outcome> | null = null;

function refreshOnce(): Promise<Outcome> {
  // Each refresh token works once. Two tabs that used the same one would sign each other out.
  pending ??= inOneTabAtATime('session refresh', startRefresh).finally(() => {
    pending = null;
  });
  return pending;
}

async function startRefresh(): Promise<Outcome> {
  const epoch = session.epoch();
  const refreshToken = await session.storedRefreshToken();
  if (!refreshToken) return { record: null, hasEnded: true };
  const record = await refreshSession(refreshToken);
  if (record && (await session.replaceSession(record, refreshToken))) return { record, hasEnded: false };
  const latestToken = await session.storedRefreshToken();
  // Another tab has refreshed the session meanwhile, because this one has waited too long for its turn.
  if (latestToken && latestToken !== refreshToken && session.epoch() === epoch) return startRefresh();
  // The session has ended if the refused token is still the stored one. If not, the user has signed out or in
  // again meanwhile, and the response isn't about the current session.
  return { record: null, hasEnded: latestToken === refreshToken };
}

/** Null if the session has ended: the server refuses the token, or answers `null`. */
async function refreshSession(refreshToken: string): Promise<SessionRecord | null> {
  const answer = await fetchWithTimeout(`${env.apiBaseUrl}/auth/refresh`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', ...appHeaders() },
    body: JSON.stringify({ refreshToken }),
  });
  if (REFRESH_REJECTED_STATUSES.includes(answer.status)) return null;
  if (!isSuccess(answer)) throw new ApiError(`Session refresh failed: ${answer.status}`, answer.status);
  const record = parseAnswer(answer);
  return record === null ? null : checkedSession(record);
}

/** Throws if the response has no user or token. Only a faulty server sends that, so the old session is kept. */
export function checkedSession(record: unknown): SessionRecord {
  const { userId, accessToken } = (record ?? {}) as Partial<SessionRecord>;
  const isText = (value: unknown) => typeof value === 'string' && value !== '';
  if (isText(userId) && isText(accessToken)) return record as SessionRecord;
  throw new ApiError('An answer without a session', 502, 'INVALID_JSON');
}

/** Refreshes the stored session; null if there is none or it has ended. */
export async function refreshStoredSession(): Promise<SessionRecord | null> {
  return (await refreshOnce()).record;
}

/**
 * True if a new session was stored. If the old one has ended, signs out, unless the user has signed in again.
 * If the refresh itself fails (no network, a broken server), rejects without signing out.
 */
async function refreshOrSignOut(reason = 'session_revoked'): Promise<boolean> {
  const epoch = session.epoch();
  const { record, hasEnded } = await refreshOnce();
  if (record) return true;
  const isSignedIn = session.userId() !== null || session.accessToken() !== null;
  if (hasEnded && isSignedIn && session.epoch() === epoch) await session.logout(reason);
  return false;
}

export const refreshAccessToken = (): Promise<boolean> => refreshOrSignOut();

/** For a request refused with `refusedToken`: true if there is a newer token now, with which to repeat it. */
export async function renewAccessToken(refusedToken: string | null, reason?: string): Promise<boolean> {
  const token = session.accessToken();
  if (token === null || token !== refusedToken) return token !== null;
  return refreshOrSignOut(reason);
}

/** For a socket that was refused: `address` is its URL, which contains the token. True if it may reconnect. */
export const renewSocketToken = (address: string): Promise<boolean> =>
  renewAccessToken(new URL(address).searchParams.get('token'));

/** The access token for a socket's address, refreshed first if it expires within two minutes. */
export async function getFreshAccessToken(): Promise<string | null> {
  const token = session.accessToken();
  if (!token || !isJwtExpired(token, 120)) return token;
  const isRefreshed = await refreshAccessToken().catch(() => false);
  return isRefreshed ? session.accessToken() : token;
}
