// Helpers for retries and rate limits.
import { sleep } from '@/lib/time/sleep';

export { sleep };

const isRefusal = (error: unknown): boolean => {
  const status = (error as { status?: unknown } | null)?.status;
  return typeof status === 'number' && status >= 400 && status < 500 && status !== 408 && status !== 429;
};

/** Retries with growing delays, unless the server has refused. Not called yet. */
export async function withRetry<T>(operation: () => Promise<T>, attempts = 3, baseDelayMs = 500): Promise<T> {
  for (let attempt = 1; ; attempt += 1) {
    try {
      return await operation();
    } catch (error) {
      if (isRefusal(error) || attempt >= attempts) throw error;
      await sleep(baseDelayMs * attempt);
    }
  }
}

export interface Limiter {
  tryTake: () => boolean;
  reset: () => void;
}

/** Allows at most `most` calls within `windowMs`. Not called yet. */
export function createLimiter(most: number, windowMs: number, now: () => number = Date.now): Limiter {
  let taken: number[] = [];
  return {
    tryTake() {
      const time = now();
      taken = taken.filter((at) => time - at < windowMs);
      if (taken.length >= most) return false;
      taken.push(time);
      return true;
    },
    reset() {
      taken = [];
    },
  };
}
