import { postRoomChat } from '@/features/rooms/api';
import { useRoomStore } from '@/store/room.store';
import { flushOutbox, outbox } from './session/sender';

export interface RoomLine {
  text: string;
  avatarFrame?: string;
}

/** Sends a typed line to the room's chat: over the socket, or by request while that is down. Never both. */
export async function sendRoomLine(roomId: string, { text, avatarFrame }: RoomLine): Promise<void> {
  const message = { type: 'CHAT_MESSAGE', text, ...(avatarFrame ? { avatarFrame } : {}) };
  if (useRoomStore.getState().sendRoomMessage?.(message)) return;
  outbox.withhold(message);
  try {
    await postRoomChat(roomId, text);
    outbox.withdraw(message);
  } catch {
    outbox.allow(message);
    flushOutbox();
  }
}
