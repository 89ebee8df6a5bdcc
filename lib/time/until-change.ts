import { serverNow } from './server-clock';

/** Wait this much longer, because the server needs a moment to make the change. */
const LATE_MS = 1_000;
/** Pause before the next try if the load after the change has failed. */
const AGAIN_MS = 5_000;
const LONGEST_MS = 3_600_000;

/** The share of `withinMs` that this client waits, from 0 to 1. Random, so that not all clients load at once. */
const share = Math.random();

/**
 * For `refetchInterval`, if no event tells that something begins or ends: the time until the next of
 * `moments`, or false. A moment that has passed still counts until the data is loaded again. Clients spread their
 * requests over `withinMs`.
 */
export function untilChange(
  moments: readonly (string | number | null | undefined)[],
  loadedAt: number,
  withinMs = 2_000,
): number | false {
  const now = serverNow();
  const loaded = now - (Date.now() - loadedAt);
  const due = moments.map((moment) => new Date(moment ?? Number.NaN).getTime() + LATE_MS + share * withinMs);
  const next = Math.min(...due.filter((time) => time > loaded));
  if (next === Number.POSITIVE_INFINITY) return false;
  return next > now ? Math.min(next - now, LONGEST_MS) : Math.max(AGAIN_MS, withinMs);
}
