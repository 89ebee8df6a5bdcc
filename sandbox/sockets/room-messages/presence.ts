import { exitRoom, roomById } from '../../world/rooms';
import type { RoomMessageHandlers } from './message';

/** How long a user stays in the room while the application is in the background. */
const GRACE_SECONDS = 60;

export const handlers: RoomMessageHandlers = {
  APP_BACKGROUND({ world, connection }) {
    world.connections.deliver(connection, {
      type: 'APP_BACKGROUND_ACK',
      graceSeconds: GRACE_SECONDS,
    } as never);
  },
  APP_RESUME() {},
  LEAVE_ROOM({ world, room, user, message }) {
    const named = typeof message.roomId === 'string' ? world.rooms.get(message.roomId) : undefined;
    exitRoom(world, named ?? roomById(world, room.id), user.id);
  },
};
