import type { ConnectFailure } from '../policies/transport';

interface HeaderReader {
  get?: (name: string) => unknown;
  'retry-after'?: unknown;
}

const read = (headers: unknown): unknown => {
  const reader = headers as HeaderReader | null | undefined;
  return reader?.['retry-after'] ?? reader?.get?.('retry-after');
};

/** Small numbers are seconds. */
const SECONDS_BELOW = 1000;

/** The wait in milliseconds that a refusal asks for; null when it names none. */
export function retryAfterOf(
  error: ConnectFailure & { headers?: unknown; retryAfter?: unknown },
): number | null {
  const value = Number(read(error.response?.headers) ?? read(error.headers) ?? error.retryAfter);
  if (!(value > 0)) return null;
  return value < SECONDS_BELOW ? value * 1000 : value;
}
