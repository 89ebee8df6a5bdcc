// Sends messages over the room's socket, for the whole application.
import { useRoomStore } from '@/store/room.store';
import { Outbox } from './outbox';

export const outbox = new Outbox();

interface RoomSocket {
  roomSessionId: string;
  roomId: string;
  write: (message: string | object) => boolean;
}

let openSocket: RoomSocket | null = null;

/** Makes `sendRoomMessage` use this socket, until the returned function is called. */
export function connectRoomSocket(next: RoomSocket): () => void {
  openSocket = next;
  return () => {
    if (openSocket === next) openSocket = null;
  };
}

/** Returns true if the message was sent at once. Otherwise it goes to the outbox, which drops chat lines. */
export function sendRoomMessage(message: string | object): boolean {
  const { roomSessionId } = useRoomStore.getState();
  // Just after a change of room, the socket still belongs to the previous one.
  if (openSocket?.roomSessionId === roomSessionId && openSocket?.write(message)) return true;
  outbox.add(message, roomSessionId);
  return false;
}

/** Call it when the socket has opened. */
export function flushOutbox(): void {
  if (openSocket) outbox.flush(openSocket.roomSessionId, openSocket.roomId, openSocket.write);
}
