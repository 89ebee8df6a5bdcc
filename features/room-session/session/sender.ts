// The way from anywhere in the application to the room's socket.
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

/** True when the message went out at once; else it waits for the socket. */
export function sendRoomMessage(message: string | object): boolean {
  const { roomSessionId } = useRoomStore.getState();
  // For a moment after a switch the line still leads into the room before.
  if (line?.roomSessionId === roomSessionId && line?.write(message)) return true;
  outbox.add(message, roomSessionId);
  return false;
}

/** Sends what has waited. */
export function flushOutbox(): void {
  if (line) outbox.flush(line.roomSessionId, line.roomId, line.write);
}
