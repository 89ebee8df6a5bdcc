// Limits guessing of passwords and PINs: after ten wrong ones within ten minutes, further
// tries are refused without being checked.
import { refuse } from '../http/refusal';
import { type World, worldState } from './world';

const MAX_WRONG = 10;
const WITHIN_MS = 10 * 60_000;

const wrongTries = worldState(() => new Map<string, number[]>());

/**
 * `door` says who tries what ("pin <room> <user>"). Throws without checking if too many were wrong before.
 */
export function isRightTry(world: World, door: string, isRight: () => boolean): boolean {
  const recent = (wrongTries(world).get(door) ?? []).filter((at) => at > world.now() - WITHIN_MS);
  if (recent.length >= MAX_WRONG)
    throw refuse(429, 'TOO_MANY_ATTEMPTS', 'Too many wrong tries. Please wait ten minutes.');
  if (isRight()) {
    wrongTries(world).delete(door);
    return true;
  }
  wrongTries(world).set(door, [...recent, world.now()]);
  return false;
}
