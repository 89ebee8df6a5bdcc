// One refresh at a time for the whole application, however many requests and sockets ask for it.
import { env } from '@/config/env';
import type { SessionRecord } from '@/shared/wire/account';
import { isJwtExpired } from '../jwt';
import { session } from '../session';
import { ApiError, isSuccess, parseAnswer } from './error';
import { appHeaders, fetchWithTimeout } from './http';

/** The answers to a refresh that end the session. Any other failure leaves it alone. */
export const REFRESH_REJECTED_STATUSES = [400, 401, 403];

interface Outcome {
  record: SessionRecord | null;
  /** The stored session can no longer be refreshed. */
  isDead: boolean;
}

let pending: Promise<Outcome> | null = null;

function refreshOnce(): Promise<Outcome> {
  pending ??= refreshStored().finally(() => {
    pending = null;
  });
  return pending;
}

async function refreshStored(): Promise<Outcome> {
  const refreshToken = await session.storedRefreshToken();
  if (!refreshToken) return { record: null, isDead: true };
  const record = await refreshSession(refreshToken);
  if (record && (await session.replaceSession(record, refreshToken))) return { record, isDead: false };
  // Refused, or come too late: after a sign-out or a new sign-in the answer says nothing about today's session.
  return { record: null, isDead: (await session.storedRefreshToken()) === refreshToken };
}

async function refreshSession(refreshToken: string): Promise<SessionRecord | null> {
  const answer = await fetchWithTimeout(`${env.apiBaseUrl}/auth/refresh`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', ...appHeaders() },
    body: JSON.stringify({ refreshToken }),
  });
  if (REFRESH_REJECTED_STATUSES.includes(answer.status)) return null;
  if (!isSuccess(answer)) throw new ApiError(`Session refresh failed: ${answer.status}`, answer.status);
  return checkedSession(parseAnswer(answer));
}

/** Stored without its texts, a session would be none: an answer that lacks them says nothing about the old one. */
export function checkedSession(record: unknown): SessionRecord {
  const { userId, accessToken } = (record ?? {}) as Partial<SessionRecord>;
  const isText = (value: unknown) => typeof value === 'string' && value !== '';
  if (isText(userId) && isText(accessToken)) return record as SessionRecord;
  throw new ApiError('An answer without a session', 502, 'INVALID_JSON');
}

/** Refreshes the stored session; null when there is none to go on with. */
export async function refreshStoredSession(): Promise<SessionRecord | null> {
  return (await refreshOnce()).record;
}

/**
 * True when a new session is stored. A dead session signs the user out for `reason`, unless another one has come
 * meanwhile. A refresh that fails by itself (no network, a broken server) fails the call and signs nobody out.
 */
async function refreshOrSignOut(reason = 'session_revoked'): Promise<boolean> {
  const epoch = session.epoch();
  const { record, isDead } = await refreshOnce();
  if (record) return true;
  const isSignedIn = session.userId() !== null || session.accessToken() !== null;
  if (isDead && isSignedIn && session.epoch() === epoch) await session.logout(reason);
  return false;
}

export const refreshAccessToken = (): Promise<boolean> => refreshOrSignOut();

/** For a request refused with `refusedToken`: true when there is another one, which may have come meanwhile. */
export async function renewAccessToken(refusedToken: string | null, reason?: string): Promise<boolean> {
  const token = session.accessToken();
  if (token === null || token !== refusedToken) return token !== null;
  return refreshOrSignOut(reason);
}

/** The same for a socket, whose token is in its address. */
export const renewTokenOf = (address: string): Promise<boolean> =>
  renewAccessToken(new URL(address).searchParams.get('token'));

/** The access token for a socket's address, refreshed first when it ends within two minutes. */
export async function getFreshAccessToken(): Promise<string | null> {
  const token = session.accessToken();
  if (!token || !isJwtExpired(token, 120)) return token;
  const isRefreshed = await refreshAccessToken().catch(() => false);
  return isRefreshed ? session.accessToken() : token;
}
