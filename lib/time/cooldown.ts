// How long a user has to wait before requesting another one-time code.
import type { ErrorBody } from '@/shared/wire/account';
import { ApiError } from '../api/error';

export const RESEND_SECONDS = 60;

/**
 * Seconds to wait if a code was requested too early; undefined for any other error. Read from the server's
 * message, else from the countdown that is `running`.
 */
export function cooldownSeconds(error: unknown, running = 0): number | undefined {
  if (!(error instanceof ApiError)) return undefined;
  if (error.code !== 'OTP_COOLDOWN' && error.status !== 429) return undefined;
  // Not `error.message`: if the server sent none, it contains the HTTP status instead of seconds.
  const words = (error.data as ErrorBody | undefined)?.message ?? '';
  const named = words.match(/\d+/)?.[0];
  return named ? Number(named) : running || RESEND_SECONDS;
}
