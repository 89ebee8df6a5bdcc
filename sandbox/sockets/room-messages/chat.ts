import { text } from '../../http/input';
import { say } from '../../world/room-chat';
import type { RoomMessageHandlers } from './message';

export const handlers: RoomMessageHandlers = {
  CHAT_MESSAGE({ world, room, user, message }) {
    say(world, room, user, text(message.text));
  },
};
