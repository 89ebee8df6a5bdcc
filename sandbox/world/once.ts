import type { Person } from './records';
import { type World, worldState } from './world';

/** By user and idempotency key: the answer to the first request. */
const answers = worldState(() => new Map<string, unknown>());

/**
 * Calls for which the real backend is known to honour idempotency keys: gifts, bets, merchants' transfers.
 */
const KNOWN =
  /^POST \/(?:gifts\/|messages\/gifts|groups\/[^/]+\/gifts|games\/[^/]+\/(?:bet|spin)|merchant\/transfer-package)/;

/** Whether the sandbox honours the keys of all other calls. ../controls.ts can switch it off. */
export const unprovenKeys = worldState(() => ({ areHonoured: true }));

/** `call` is method and path, "POST /gifts/send". */
export const honoursKeyOf = (world: World, call: string): boolean =>
  unprovenKeys(world).areHonoured || KNOWN.test(call);

/** Runs each key once. A repeated request gets the first answer, but one that was refused runs again. */
export function once<Result>(world: World, user: Person, key: string, run: () => Result): Result {
  if (!key) return run();
  const stored = answers(world);
  const name = `${user.id}:${key}`;
  if (!stored.has(name)) {
    const result = run();
    stored.set(name, result);
    if (result instanceof Promise) result.catch(() => stored.delete(name));
  }
  return stored.get(name) as Result;
}
