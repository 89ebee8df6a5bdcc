/*
 * Keeps the newest 500 error reports of a world, stamped with the world's time, and drops the
 * oldest first.
 */
import { type World, worldState } from './world';

const MAX_KEPT = 500;

/** Errors that clients have reported. */
export const clientErrors = worldState(() => [] as Record<string, unknown>[]);

export function keepClientError(world: World, error: Record<string, unknown>): void {
  const kept = clientErrors(world);
  kept.push({ ...error, at: world.now() });
  if (kept.length > MAX_KEPT) kept.shift();
}
