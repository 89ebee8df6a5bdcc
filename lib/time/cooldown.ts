// A one-time code may be asked for again only after a while.
import type { ErrorBody } from '@/shared/wire/account';
import { ApiError } from '../api/error';

export const RESEND_SECONDS = 60;

/**
 * The seconds to wait when a code was asked for too early; undefined for any other failure. The refusal names them
 * in its message, else the countdown that is `running` holds.
 */
export function cooldownSeconds(error: unknown, running = 0): number | undefined {
  if (!(error instanceof ApiError)) return undefined;
  if (error.code !== 'OTP_COOLDOWN' && error.status !== 429) return undefined;
  // Only the server's own words: without any, the client's message holds the number of the status.
  const words = (error.data as ErrorBody | undefined)?.message ?? '';
  const named = words.match(/\d+/)?.[0];
  return named ? Number(named) : running || RESEND_SECONDS;
}
