import type { ConnectFailure } from '../policies/transport';

interface HeaderReader {
  get?: (name: string) => unknown;
  'retry-after'?: unknown;
}

const read = (headers: unknown): unknown => {
  const reader = headers as HeaderReader | null | undefined;
  return reader?.['retry-after'] ?? reader?.get?.('retry-after');
};

/** Values below this are seconds, others milliseconds. */
const SECONDS_BELOW = 1000;

/** The delay in milliseconds that the server asks for, or null. */
export function retryAfterOf(
  error: ConnectFailure & { headers?: unknown; retryAfter?: unknown },
): number | null {
  const value = Number(read(error.response?.headers) ?? read(error.headers) ?? error.retryAfter);
  if (!(value > 0)) return null;
  return value < SECONDS_BELOW ? value * 1000 : value;
}
