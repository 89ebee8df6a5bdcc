import type { World } from './world';

/**
 * A banner over every room that somebody looks at. Each copy bears the room that gets it; the payload's `roomId` is the
 * room where it happened.
 */
export function announceEverywhere(world: World, type: string, payload: object): void {
  const roomIds = new Set([...world.connections.all].map(({ roomId }) => roomId));
  for (const roomId of roomIds) if (roomId) world.broadcast(roomId, type, payload, { numbered: false });
}
