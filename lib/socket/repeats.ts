import { session } from '@/lib/session';
import type { EventEnvelope } from '@/shared/wire/event';

/** A full room sends some twenty events a second, so this is more than a minute. */
const REMEMBERED = 2_000;

/**
 * Returns a function that is true for events which the user has had before. Servers may send an event twice, for
 * example after a reconnect. Both copies have the same id, time and number.
 */
export function createRepeatFilter() {
  const seen = new Set<string>();
  return ({ type, id, _id, ts, version }: EventEnvelope): boolean => {
    const eventId = id ?? _id;
    // Without a time, the id may be that of a thing which has changed again.
    if (!eventId || ts === undefined) return false;
    const key = [session.userId(), type, eventId, ts, version].join();
    if (seen.has(key)) return true;
    const [oldest] = seen;
    if (seen.size >= REMEMBERED && oldest !== undefined) seen.delete(oldest);
    seen.add(key);
    return false;
  };
}
