// Limits guessing of passwords and PINs: after ten wrong ones within ten minutes, further
// tries are refused without being checked.
import { refuse } from '../http/refusal';
import { type World, worldState } from './world';

const MAX_WRONG = 10;
const WITHIN_MS = 10 * 60_000;

const wrongTries = worldState(() => new Map<string, number[]>());

/**
 * Returns whether a try is right, or throws without checking it if too many were wrong before. `attemptKey` says who
 * tries what ("pin <room> <user>").
 */
export function isRightTry(world: World, attemptKey: string, isRight: () => boolean): boolean {
  const recent = (wrongTries(world).get(attemptKey) ?? []).filter((at) => at > world.now() - WITHIN_MS);
  if (recent.length >= MAX_WRONG)
    throw refuse(429, 'TOO_MANY_ATTEMPTS', 'Too many wrong tries. Please wait ten minutes.');
  if (isRight()) {
    wrongTries(world).delete(attemptKey);
    return true;
  }
  wrongTries(world).set(attemptKey, [...recent, world.now()]);
  return false;
}
