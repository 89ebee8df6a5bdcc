import type { ErrorBody } from '@/shared/wire/account';
import { parseMessage } from './json';

/** An error response, a timeout or a cancelled request. `fetch` reports a lost connection as `TypeError`. */
export class ApiError extends Error {
  override name = 'ApiError';

  constructor(
    message: string,
    /** The HTTP status; 408 for a timeout, 0 for a cancelled request or an upload without a response. */
    readonly status: number,
    /** The server's code, or "TIMEOUT", "CANCELLED", "INVALID_JSON", "NETWORK". */
    readonly code?: string,
    readonly suggestions?: ErrorBody['suggestions'],
    readonly nextAllowedDate?: ErrorBody['nextAllowedDate'],
    readonly daysRemaining?: ErrorBody['daysRemaining'],
    /** The whole body of the response. */
    readonly data?: unknown,
    readonly headers?: Headers,
  ) {
    super(message);
  }
}

export interface Answer {
  status: number;
  text: string;
  headers?: Headers;
}

export const isSuccess = ({ status }: Answer): boolean => status >= 200 && status < 300;

export function parseAnswer<T>({ status, text }: Answer): T {
  try {
    return parseMessage(text) as T;
  } catch {
    throw new ApiError('Failed to parse response JSON', status, 'INVALID_JSON');
  }
}

export function errorOfAnswer({ status, text, headers }: Answer): ApiError {
  let data: unknown;
  try {
    data = JSON.parse(text);
  } catch {
    // A proxy answers in HTML: only the status is known.
  }
  const body = (data ?? {}) as ErrorBody;
  return new ApiError(
    body.message ?? `Request failed: ${status}`,
    status,
    // The code of a rate limit may be a number.
    body.code?.toString(),
    body.suggestions,
    body.nextAllowedDate,
    body.daysRemaining,
    data,
    headers,
  );
}
