import { postRoomChat } from '@/features/rooms/api';
import { useRoomStore } from '@/store/room.store';

export interface RoomLine {
  text: string;
  avatarFrame?: string;
}

/**
 * Sends a typed line to the room's chat: over the socket, or by REST while that is closed. Rejects if both fail.
 * "said" means that the server has accepted the line. "sent" means that it went over the socket, where it may still be
 * refused or get lost.
 */
export async function sendRoomLine(
  roomId: string,
  { text, avatarFrame }: RoomLine,
): Promise<'sent' | 'said'> {
  const message = { type: 'CHAT_MESSAGE', text, ...(avatarFrame ? { avatarFrame } : {}) };
  if (useRoomStore.getState().sendRoomMessage?.(message)) return 'sent';
  await postRoomChat(roomId, text);
  return 'said';
}
