import { exitRoom, hasChangedPhone, LOST_CONNECTION_GRACE_MS } from '../../world/rooms';
import type { RoomMessageHandlers } from './message';

export const handlers: RoomMessageHandlers = {
  APP_BACKGROUND({ world, connection }) {
    const ack = { type: 'APP_BACKGROUND_ACK', graceSeconds: LOST_CONNECTION_GRACE_MS / 1_000 };
    world.connections.deliver(connection, ack);
  },
  APP_RESUME() {},
  LEAVE_ROOM({ world, room, user, connection, message }) {
    // Clients can still leave the previous room after they have connected to the next one.
    const named = typeof message.roomId === 'string' ? world.rooms.get(message.roomId) : undefined;
    const left = named ?? room;
    if (!hasChangedPhone(world, left, user.id, connection.deviceId)) exitRoom(world, left, user.id);
  },
};
