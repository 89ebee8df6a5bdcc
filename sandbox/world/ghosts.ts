// Administrators in invisible mode. They appear in no list, count or seat.
import { type World, worldState } from './world';

export const ghosts = worldState(() => new Set<string>());

export const isUnseen = (world: World, userId: string): boolean => ghosts(world).has(userId);

export const seenIn = (world: World, occupants: Iterable<string>): string[] =>
  [...occupants].filter((userId) => !isUnseen(world, userId));
