import { session } from '../session';

const inflight = new Map<string, Promise<unknown>>();
/** Counts the changes on the server that this client knows of. */
let changes = 0;

/** Call it after writes and pushed events: later loads must not share a request that began before. */
export const noteServerChange = (): void => {
  changes += 1;
};

/**
 * Lets simultaneous calls with the same `key` share one request. After a change of user or on the server, a
 * new one is started.
 */
export function dedupeInflight<T>(key: string, start: () => Promise<T>): Promise<T> {
  const ownKey = `${session.userId()} ${changes} ${key}`;
  const running = inflight.get(ownKey);
  if (running) return running as Promise<T>;
  const work = start();
  inflight.set(ownKey, work);
  const settled = () => inflight.delete(ownKey);
  work.then(settled, settled);
  return work;
}
