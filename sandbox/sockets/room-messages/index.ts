// Joins the handlers of all messages that clients write to a room.
import { handlers as audio } from './audio';
import type { RoomMessageHandlers } from './message';
import { handlers as presence } from './presence';

export const roomMessages: RoomMessageHandlers = { ...presence, ...audio };
