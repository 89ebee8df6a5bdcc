// Requests of banned people to be unbanned.
import { stableId } from './random';
import type { Person } from './records';
import { type World, worldState } from './world';

interface BanAppeal {
  id: string;
  userId: string;
  reason: string;
  status: 'pending' | 'approved' | 'denied';
  createdAt: number;
}

/** Newest first. */
export const banAppeals = worldState((): BanAppeal[] => []);

/**
 * Adding at the front keeps the newest first. The id includes the list's length before the
 * insertion, so a second appeal by the same person gets a different id as long as no entries are
 * removed.
 */
export const appeal = (world: World, { id: userId }: Person, reason: string): void =>
  void banAppeals(world).unshift({
    id: stableId(`appeal:${userId}:${banAppeals(world).length}`),
    userId,
    reason,
    status: 'pending',
    createdAt: world.now(),
  });
