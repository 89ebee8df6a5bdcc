import { text } from '../../http/input';
import { react, tryLuck } from '../../world/room-emojis';
import type { RoomMessageHandlers } from './message';

export const handlers: RoomMessageHandlers = {
  EMOJI_REACTION({ world, room, user, message }) {
    react(world, room, user, text(message.emojiKey));
  },
  LUCKY_EMOJI({ world, room, user, message }) {
    tryLuck(world, room, user, text(message.kind));
  },
};
