import type { QueryKey } from '@tanstack/react-query';
import { queryClient } from '../query-client';
import { session } from '../session';

/** The names of the calls that are waiting, each with its user. */
const waiting = new Set<string>();

/**
 * Runs `work` after a random delay of up to `maxMs`, and only once for all calls with the same name until then. Use it for
 * requests that an event triggers on many clients at once: without the delay they would all reach the server together.
 */
export function runWithJitter(name: string, maxMs: number, work: () => void): void {
  const userId = session.userId();
  const key = `${userId} ${name}`;
  if (waiting.has(key)) return;
  waiting.add(key);
  setTimeout(() => {
    waiting.delete(key);
    // Another user may have signed in.
    if (session.userId() === userId) work();
  }, Math.random() * maxMs);
}

/**
 * Reloads a query at a random moment within `maxMs` if it is on screen. A screen that opens before then loads it at
 * once, because it is already marked as stale.
 */
export function reloadWithJitter(queryKey: QueryKey, maxMs: number): void {
  void queryClient.invalidateQueries({ queryKey, refetchType: 'none' });
  runWithJitter(queryKey.join(), maxMs, () => void queryClient.invalidateQueries({ queryKey }));
}
