// Phones' clocks run minutes ahead or behind. What the server has dated is compared with the server's time.
import type { Answer } from '../api/error';

/** What the phone's clock lacks lies between these two. */
let least = Number.NEGATIVE_INFINITY;
let most = Number.POSITIVE_INFINITY;

/** The phone's clock is believed as long as no answer contradicts it. */
export const serverNow = (): number => Date.now() + Math.max(least, Math.min(most, 0));

/**
 * Learns from an answer. Its date has whole seconds and lies somewhere on the way: each one narrows down what is possible.
 * A read may be answered by a cache, long after its date: all it tells is that it can't be earlier.
 */
export async function readServerClock(answer: Promise<Answer>, isRead = false): Promise<Answer> {
  const askedAt = Date.now();
  const { headers } = await answer;
  const told = Date.parse(headers?.get('date') ?? '');
  if (Number.isNaN(told)) return answer;
  const from = told - Date.now();
  const to = isRead ? Number.POSITIVE_INFINITY : told + 1_000 - askedAt;
  // Otherwise one of the clocks was set, and what was known is of no use.
  const fits = from <= most && to >= least;
  least = fits ? Math.max(least, from) : from;
  most = fits ? Math.min(most, to) : to;
  return answer;
}
