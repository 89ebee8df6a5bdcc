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
