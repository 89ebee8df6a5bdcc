// Joins the handlers of all messages that clients write to a room.
import { Refusal } from '../../http/refusal';
import { handlers as audio } from './audio';
import { handlers as chat } from './chat';
import { handlers as emojis } from './emojis';
import type { RoomMessage, RoomMessageHandlers } from './message';
import { handlers as presence } from './presence';
import { handlers as shared } from './shared-play';

const handlers: RoomMessageHandlers = { ...presence, ...audio, ...chat, ...emojis, ...shared };

/** The event that tells the sender why a message was refused. Most refusals share RATE_LIMITED. */
function noticeFor(messageType: string, { code }: Refusal): string {
  if (messageType === 'EMOJI_REACTION') return 'EMOJI_REJECTED';
  if (messageType === 'LUCKY_EMOJI') return 'LUCKY_EMOJI_REJECTED';
  if (messageType.startsWith('YT_')) return 'YT_ERROR';
  return code === 'CHAT_BANNED' ? 'MUTED_WARNING' : 'RATE_LIMITED';
}

/** Wraps a handler: when it refuses a message, the sender gets an event with the reason. */
const reportingRefusal = (handle: (call: RoomMessage) => void) => (call: RoomMessage) => {
  try {
    handle(call);
  } catch (error) {
    if (!(error instanceof Refusal)) throw error;
    const type = noticeFor(call.message.type, error);
    call.world.connections.deliver(call.connection, { type, payload: { message: error.message } });
  }
};

export const roomMessages: RoomMessageHandlers = Object.fromEntries(
  Object.entries(handlers).map(([type, handle]) => [type, reportingRefusal(handle)]),
);
