// Messages that wait for the room's socket. Each belongs to the visit in which it was written.

interface Waiting {
  message: string | object;
  roomSessionId: string | null;
}

const MAX_WAITING = 50;

/** Of these only the latest is true. */
const STATES = ['MIC_STATE', 'SPEAKER_STATE', 'SPEAKING_STATE'];

const typeOf = (message: string | object) => (message as { type?: string }).type ?? '';

/** The old seat must become free, even though the user is in another room by now. */
const freesAnotherRoom = (message: string | object, roomId: string) =>
  typeOf(message) === 'LEAVE_ROOM' && (message as { roomId?: string }).roomId !== roomId;

export class Outbox {
  private waiting: Waiting[] = [];

  /** A message too many is dropped. So is a typed line: it goes by request, and must not be said twice. */
  add(message: string | object, roomSessionId: string | null): void {
    const type = typeOf(message);
    if (type === 'CHAT_MESSAGE') return;
    this.waiting = this.waiting.filter((one) => {
      const oneType = typeOf(one.message);
      if (one.roomSessionId !== roomSessionId) return oneType === 'LEAVE_ROOM';
      return oneType !== type || !STATES.includes(type);
    });
    if (this.waiting.length < MAX_WAITING) this.waiting.push({ message, roomSessionId });
  }

  /** Sends what may go out in this visit, in order. What belongs to another one is forgotten. */
  flush(roomSessionId: string, roomId: string, send: (message: string | object) => boolean): void {
    this.waiting = this.waiting.filter(({ message, ...entry }) => {
      const isOwn = entry.roomSessionId === roomSessionId;
      return (isOwn || freesAnotherRoom(message, roomId)) && !send(message);
    });
  }

  clear(): void {
    this.waiting = [];
  }
}
