// Sends messages over the room's socket, for the whole application.
import { useRoomStore } from '@/store/room.store';
import { Outbox } from './outbox';

export const outbox = new Outbox();

interface Line {
  roomSessionId: string;
  roomId: string;
  write: (message: string | object) => boolean;
}

let line: Line | null = null;

export function connectLine(next: Line): () => void {
  line = next;
  return () => {
    if (line === next) line = null;
  };
}

/** True if the message was sent at once; else it waits for the socket. */
export function sendRoomMessage(message: string | object): boolean {
  const { roomSessionId } = useRoomStore.getState();
  // Just after a change of room the socket still belongs to the last one.
  if (line?.roomSessionId === roomSessionId && line?.write(message)) return true;
  outbox.add(message, roomSessionId);
  return false;
}

/** Call it when the socket has opened. */
export function flushOutbox(): void {
  if (line) outbox.flush(line.roomSessionId, line.roomId, line.write);
}
