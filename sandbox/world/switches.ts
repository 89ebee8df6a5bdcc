// Parts of the platform and single games that administrators can switch off for everybody.
import { refuse } from '../http/refusal';
import { type World, worldState } from './world';

export const featureFlags = worldState(
  () =>
    new Map<string, boolean>([
      ['blind_date', true],
      ['room_events', true],
      ['wishing_tree', true],
    ]),
);

export function requireFeature(world: World, name: string): void {
  if (featureFlags(world).get(name) === false)
    throw refuse(403, 'FEATURE_DISABLED', 'This is switched off at the moment.');
}

/** Tells all connected users to load again what the platform offers. */
export function announceChange(world: World): void {
  const present = new Set([...world.connections.all].map(({ userId }) => userId));
  for (const userId of present) world.pushToUser(userId, { type: 'PLATFORM_CHANGED', payload: {} });
}

/** Games that accept no new stakes. Running rounds are still paid. */
export const pausedGames = worldState(() => new Set<string>());

export function requireOpenGame(world: World, game: string): void {
  if (pausedGames(world).has(game))
    throw refuse(409, 'GAME_PAUSED', 'This game is paused. Please come back later.');
}
