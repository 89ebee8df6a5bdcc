// Phones' clocks are wrong by minutes: compare the server's times with `serverNow()`, not with `Date.now()`.
import type { Answer } from '../api/error';

/** Bounds for how far the server's clock is ahead of the phone's, in milliseconds. */
let least = Number.NEGATIVE_INFINITY;
let most = Number.POSITIVE_INFINITY;

/** The phone's clock is trusted until a response contradicts it. */
export const serverNow = (): number => Date.now() + Math.max(least, Math.min(most, 0));

/** A response from a cache has at least one of these headers, or `max-age`. */
const LIFETIMES = ['age', 'expires', 'last-modified'];

/** Whether the response to a GET request may come from a cache. Its `Date` is then old. */
function mayBeOld({ headers }: Answer): boolean {
  const rule = headers?.get('cache-control') ?? '';
  if (/no-store|no-cache|max-age=0/.test(rule)) return false;
  return /max-age/.test(rule) || LIFETIMES.some((name) => headers?.get(name));
}

/**
 * Returns the response, after narrowing the bounds with its `Date`, which has whole seconds. A response that may be old
 * only raises the lower bound.
 */
export async function readServerClock(answer: Promise<Answer>, isGet = false): Promise<Answer> {
  const askedAt = Date.now();
  const response = await answer;
  const serverTime = Date.parse(response.headers?.get('date') ?? '');
  if (Number.isNaN(serverTime)) return response;
  const from = serverTime - Date.now();
  const to = isGet && mayBeOld(response) ? Number.POSITIVE_INFINITY : serverTime + 1_000 - askedAt;
  // If the new bounds don't fit the old ones, a clock was set, and the old ones are useless.
  const fits = from <= most && to >= least;
  least = fits ? Math.max(least, from) : from;
  most = fits ? Math.min(most, to) : to;
  return response;
}
