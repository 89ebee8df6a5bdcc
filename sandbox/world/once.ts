import type { Person } from './records';
import { type World, worldState } from './world';

const answers = worldState(() => new Map<string, unknown>());

/** Of these calls the real backend is known to honour the keys: gifts, bets, merchants' transfers. */
const KNOWN =
  /^POST \/(?:gifts\/|messages\/gifts|groups\/[^/]+\/gifts|games\/[^/]+\/(?:bet|spin)|merchant\/transfer-package)/;

/** Whether the keys of all other calls count, too. */
export const otherKeys = worldState(() => ({ areHonoured: true }));

/** `call` as in "POST /gifts/send". */
export const honoursKeyOf = (world: World, call: string): boolean =>
  otherKeys(world).areHonoured || KNOWN.test(call);

/** A key names one deed: who repeats it gets the first answer, and pays once. A refused one may be tried again. */
export function once<Result>(world: World, user: Person, key: string, run: () => Result): Result {
  if (!key) return run();
  const known = answers(world);
  const name = `${user.id}:${key}`;
  if (!known.has(name)) {
    const result = run();
    known.set(name, result);
    if (result instanceof Promise) result.catch(() => known.delete(name));
  }
  return known.get(name) as Result;
}
