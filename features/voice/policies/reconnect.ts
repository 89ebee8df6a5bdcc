// Decides whether and when to reconnect after a lost voice connection.

export const BASE_RECONNECT_DELAY_MS = 1000;
/**
 * Default limit of the growing delay. Attempt 3 still waits 3375 ms; attempt 4 would wait 5062 and
 * is cut to this.
 */
export const MAX_RECONNECT_DELAY_MS = 4000;
/** Longest delay for listeners, after `RECONNECT_WINDOW_MS`. */
export const SLOW_RECONNECT_MAX_DELAY_MS = 30_000;
/** Delay after too many attempts, and the shortest one if the server asks for a delay. */
export const RATE_LIMIT_BACKOFF_MS = 6000;
/** How long a listener keeps retrying with short delays. */
export const RECONNECT_WINDOW_MS = 180_000;
/**
 * At this count `shouldRetryReconnect` starts to answer `rate_limited`: 19 recent attempts are
 * still normal, 20 are not.
 */
export const MAX_RECONNECTS_PER_MINUTE = 20;

const GROWTH = 1.5;
const MINUTE_MS = 60_000;

/** The reason as a number or by its name. */
export type DisconnectReason = number | string | null | undefined;

const FINAL_REASONS: Record<number, string> = {
  2: 'DUPLICATE_IDENTITY',
  4: 'PARTICIPANT_REMOVED',
  5: 'ROOM_DELETED',
  10: 'ROOM_CLOSED',
  12: 'USER_REJECTED',
};

/**
 * Keyed by the names in `FINAL_REASONS`, so a name changed there must change here too. Reasons
 * without an entry halt with an undefined message.
 */
const MESSAGES: Record<string, string> = {
  DUPLICATE_IDENTITY: 'Signed in on another device',
  PARTICIPANT_REMOVED: 'Removed from voice',
};

/**
 * Compared exactly, including upper case. `transport.ts` builds its refusals from this list, so a
 * code added here also keeps that error from counting as a transport failure.
 */
export const FATAL_CODES: readonly string[] = [
  'BANNED',
  'KICKED',
  'KICKED_TEMP',
  'ROOM_CLOSED',
  'BLOCKED_BY_YOU',
  'BLOCKED_BY_THEM',
];

/**
 * Turns either form of a reason into its name: 5 and 'ROOM_DELETED' both give 'ROOM_DELETED'.
 * Null, undefined, other numbers and the text '5' give undefined, which callers read as "may be
 * retried".
 */
const finalReason = (reason: DisconnectReason): string | undefined => {
  if (typeof reason === 'number') return FINAL_REASONS[reason];
  return Object.values(FINAL_REASONS).find((name) => name === reason);
};

export const isNonRetryableDisconnectReason = (reason: DisconnectReason): boolean =>
  finalReason(reason) !== undefined;

export type DisconnectVerdict =
  { action: 'ignore' } | { action: 'reconnect' } | { action: 'halt'; reasonName: string; message?: string };

/**
 * Intent is checked first, so a user who leaves on purpose gets 'ignore' even when the reason is a
 * final one.
 */
export function classifyDisconnect(reason: DisconnectReason, isIntentional: boolean): DisconnectVerdict {
  if (isIntentional) return { action: 'ignore' };
  const reasonName = finalReason(reason);
  if (reasonName === undefined) return { action: 'reconnect' };
  return { action: 'halt', reasonName, message: MESSAGES[reasonName] };
}

/** The server refuses this user for good. */
export const isFatalAuthError = (status: number | undefined, code: unknown): boolean =>
  status === 401 || FATAL_CODES.includes(String(code));

export interface ReconnectInput {
  isIntentional: boolean;
  enabled: boolean;
  roomId: string;
  disconnectReason?: DisconnectReason;
  errorStatus?: number;
  errorCode?: string;
  isSeated: boolean;
  /** When the current series of attempts began. */
  startTimeMs?: number | null;
  nowMs: number;
  recentAttemptsCount?: number;
  /** Lets listeners retry after `RECONNECT_WINDOW_MS`, too, with longer delays. */
  allowRelaxedWindow?: boolean;
}

export interface ReconnectDecision {
  retry: boolean;
  reason?: string;
}

/**
 * The first matching rule decides and names the reason. Checks that forbid a retry come before
 * those about time and frequency, so a kicked user gets no retry even in the first second.
 */
export function shouldRetryReconnect(input: ReconnectInput): ReconnectDecision {
  const { disconnectReason, errorStatus, errorCode, startTimeMs, nowMs } = input;
  if (input.isIntentional) return { retry: false, reason: 'intentional_disconnect' };
  if (!input.enabled || !input.roomId) return { retry: false, reason: 'voice_disabled_or_no_room' };
  if (isNonRetryableDisconnectReason(disconnectReason))
    return { retry: false, reason: `non_retryable_disconnect_reason_${disconnectReason}` };
  if (isFatalAuthError(errorStatus, errorCode))
    return { retry: false, reason: `fatal_auth_error_${errorCode ?? errorStatus}` };
  // Seated users have no time limit. A missing or zero start time counts as a series that has just
  // begun, and exactly 180,000 ms is still inside the window.
  const isInWindow = input.isSeated || !startTimeMs || nowMs - startTimeMs <= RECONNECT_WINDOW_MS;
  // Returns before the attempts are counted, so a listener past the window gets 'relaxed_window'
  // even after 20 attempts in a minute.
  if (!isInWindow)
    return input.allowRelaxedWindow
      ? { retry: true, reason: 'relaxed_window' }
      : { retry: false, reason: 'window_expired' };
  // Too many attempts don't end the retries. Only the reason differs, and `computeReconnectDelay`
  // has a flag for the longer wait.
  return (input.recentAttemptsCount ?? 0) < MAX_RECONNECTS_PER_MINUTE
    ? { retry: true }
    : { retry: true, reason: 'rate_limited' };
}

export function computeReconnectDelay(
  attempt: number,
  isRateLimited = false,
  serverDelayMs?: number | null,
  maxDelayMs = MAX_RECONNECT_DELAY_MS,
): number {
  // Zero, negative and non-finite values fall through to the rules below. `maxDelayMs` limits only
  // the growing delay: a server that asks for 9000 gets 9000 although the default maximum is 4000.
  if (serverDelayMs && Number.isFinite(serverDelayMs) && serverDelayMs > 0)
    return Math.max(serverDelayMs, RATE_LIMIT_BACKOFF_MS);
  if (isRateLimited) return RATE_LIMIT_BACKOFF_MS;
  return Math.min(maxDelayMs, Math.floor(BASE_RECONNECT_DELAY_MS * GROWTH ** attempt));
}

/**
 * Keeps times strictly younger than the window, so an attempt exactly 60,000 ms old no longer
 * counts. The result is a new array, and the one passed in stays as it was.
 */
export const filterRecentTimestamps = (
  times: readonly number[],
  nowMs: number,
  windowMs = MINUTE_MS,
): number[] => times.filter((time) => nowMs - time < windowMs);
