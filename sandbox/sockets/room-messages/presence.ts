import { exitRoom } from '../../world/rooms';
import type { RoomMessageHandlers } from './message';

/** How long a user whose phone falls silent in the background keeps the place; see room-socket.ts. */
const GRACE_SECONDS = 60;

export const handlers: RoomMessageHandlers = {
  APP_BACKGROUND({ world, connection }) {
    const ack = { type: 'APP_BACKGROUND_ACK', graceSeconds: GRACE_SECONDS };
    world.connections.deliver(connection, ack);
  },
  APP_RESUME() {},
  LEAVE_ROOM({ world, room, user, message }) {
    const named = typeof message.roomId === 'string' ? world.rooms.get(message.roomId) : undefined;
    exitRoom(world, named ?? room, user.id);
  },
};
