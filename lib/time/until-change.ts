import { serverNow } from './server-clock';

/** The server needs a moment for it. */
const LATE_MS = 1_000;
/** When the look at the moment itself has failed. */
const AGAIN_MS = 5_000;
const LONGEST_MS = 3_600_000;

/**
 * For `refetchInterval`, where nobody tells that something begins or ends: how long until one of these moments has passed,
 * an hour at most; false when none will. One that has passed counts until something newer than it is loaded: a countdown
 * asks every second, also just then.
 */
export function untilChange(
  moments: readonly (string | number | null | undefined)[],
  loadedAt: number,
): number | false {
  const now = serverNow();
  const loaded = now - (Date.now() - loadedAt);
  const due = moments.map((moment) => new Date(moment ?? Number.NaN).getTime() + LATE_MS);
  const next = Math.min(...due.filter((time) => time > loaded));
  if (next === Number.POSITIVE_INFINITY) return false;
  return next > now ? Math.min(next - now, LONGEST_MS) : AGAIN_MS;
}
