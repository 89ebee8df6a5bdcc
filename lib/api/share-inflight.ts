import { session } from '../session';

const inflight = new Map<string, Promise<unknown>>();
/** How often something has changed on the server, as far as this client knows. */
let changes = 0;

/** Loads asked for from now on share none that began before. Called after every write and for pushed events. */
export const noteServerChange = (): void => {
  changes += 1;
};

/**
 * Runs `start` once for all who ask for `key` while it is under way. The next user of the phone must not be handed
 * this one's data, nor a load after a change the state before it.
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
