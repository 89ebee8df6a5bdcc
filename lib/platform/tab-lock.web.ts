import type { inOneTabAtATime as runOnPhone } from './tab-lock';

/** How long to wait for the other tabs. The browser may have suspended one of them in the middle of its task. */
const PATIENCE_MS = 20_000;

/** Resolves to a function that lets the next tab go on. */
function takeLock(name: string): Promise<() => void> {
  return new Promise((resolve) => {
    const withoutLock = () => resolve(() => {});
    // Pages without HTTPS have no locks.
    if (!navigator.locks) return withoutLock();
    const patience = new AbortController();
    setTimeout(() => patience.abort(), PATIENCE_MS);
    navigator.locks
      .request(name, { signal: patience.signal }, () => new Promise<void>((release) => resolve(release)))
      .catch(withoutLock);
  });
}

/** Runs the task while no other tab of this browser runs one of this name. */
export const inOneTabAtATime: typeof runOnPhone = async (name, task) => {
  const letOthersGoOn = await takeLock(name);
  return task().finally(letOthersGoOn);
};
