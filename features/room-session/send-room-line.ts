import { postRoomChat } from '@/features/rooms/api';
import { useRoomStore } from '@/store/room.store';

export interface RoomLine {
  text: string;
  avatarFrame?: string;
}

/** Sends a typed line to the room's chat: over the socket, or by request while that is down. Fails when both do. */
export async function sendRoomLine(roomId: string, { text, avatarFrame }: RoomLine): Promise<void> {
  const message = { type: 'CHAT_MESSAGE', text, ...(avatarFrame ? { avatarFrame } : {}) };
  if (!useRoomStore.getState().sendRoomMessage?.(message)) await postRoomChat(roomId, text);
}
