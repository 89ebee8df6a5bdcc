import type { World } from './world';

/**
 * Sends a banner to every room with people in it. Each copy is addressed to the room that gets it; the
 * payload's `roomId` is the room where it happened.
 */
export function announceEverywhere(world: World, type: string, payload: object): void {
  const roomIds = new Set([...world.connections.all].map(({ roomId }) => roomId));
  for (const roomId of roomIds) if (roomId) world.broadcast(roomId, type, payload, { numbered: false });
}
