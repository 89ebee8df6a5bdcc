import type { Person } from './records';
import { type World, worldState } from './world';

const answers = worldState(() => new Map<string, unknown>());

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
