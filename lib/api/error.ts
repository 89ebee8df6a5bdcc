import type { ErrorBody } from '@/shared/wire/account';
import { parseMessage } from './json';

/** A failed answer, a time-out or a cancel. A lost connection stays the HTTP client's own error. */
export class ApiError extends Error {
  override name = 'ApiError';

  constructor(
    message: string,
    /** The HTTP status; 408 for a time-out, 0 for a cancel and for an upload without an answer. */
    readonly status: number,
    /** The server's code, or "TIMEOUT", "CANCELLED", "INVALID_JSON", "NETWORK". */
    readonly code?: string,
    readonly suggestions?: ErrorBody['suggestions'],
    readonly nextAllowedDate?: ErrorBody['nextAllowedDate'],
    readonly daysRemaining?: ErrorBody['daysRemaining'],
    /** The whole body of the refusal. */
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
    body.code,
    body.suggestions,
    body.nextAllowedDate,
    body.daysRemaining,
    data,
    headers,
  );
}
