import type { ClientMessage } from '@/shared/wire/event';
import type { Connection } from '../../world/connections';
import type { Person, Room } from '../../world/records';
import type { World } from '../../world/world';

/** A message that a client wrote to its room socket. */
export interface RoomMessage {
  world: World;
  room: Room;
  user: Person;
  connection: Connection;
  message: ClientMessage;
}

/** By message type. The sender is the connection's user, whatever the message says. */
export type RoomMessageHandlers = Record<string, (call: RoomMessage) => void>;
