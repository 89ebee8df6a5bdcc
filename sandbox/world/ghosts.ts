// Administrators who move about unseen: no list, no count and no seat tells of them.
import { type World, worldState } from './world';

export const ghosts = worldState(() => new Set<string>());

export const isUnseen = (world: World, userId: string): boolean => ghosts(world).has(userId);

export const seenIn = (world: World, occupants: Iterable<string>): string[] =>
  [...occupants].filter((userId) => !isUnseen(world, userId));
