import type { World } from './world/world';

/** Calls `hear` for every event that the world sends, with the id of the user who gets it. */
export function overhear(world: World, hear: (userId: string, event: unknown) => void): void {
  const { pushToUser, pushInRoom, broadcast } = world;
  world.pushToUser = (userId, event) => {
    hear(userId, event);
    pushToUser(userId, event);
  };
  world.pushInRoom = (roomId, userId, event) => {
    hear(userId, event);
    pushInRoom(roomId, userId, event);
  };
  world.broadcast = (roomId, type, payload, options) => {
    for (const userId of world.rooms.get(roomId)?.occupants ?? []) hear(userId, { type, payload });
    broadcast(roomId, type, payload, options);
  };
}
