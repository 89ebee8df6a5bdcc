// Messages that wait until the room's socket is open. Each belongs to one visit to a room.

interface Waiting {
  message: string | object;
  roomSessionId: string | null;
}

const MAX_WAITING = 50;

/** Of each of these types, only the latest message is kept. */
const STATES = ['MIC_STATE', 'SPEAKER_STATE', 'SPEAKING_STATE'];

const typeOf = (message: string | object) => (message as { type?: string }).type ?? '';

/** Whether this message leaves a previous room. It is still sent from the next one, to free the user's old seat. */
const leavesAnotherRoom = (message: string | object, roomId: string) =>
  typeOf(message) === 'LEAVE_ROOM' && (message as { roomId?: string }).roomId !== roomId;

export class Outbox {
  private waiting: Waiting[] = [];

  /** Drops messages beyond the limit, and chat lines: those are sent by REST instead and must not appear twice. */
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

  /** Sends the messages of this visit in order, and drops those of other visits. Messages that fail keep waiting. */
  flush(roomSessionId: string, roomId: string, send: (message: string | object) => boolean): void {
    this.waiting = this.waiting.filter(({ message, ...entry }) => {
      const isOwn = entry.roomSessionId === roomSessionId;
      return (isOwn || leavesAnotherRoom(message, roomId)) && !send(message);
    });
  }

  clear(): void {
    this.waiting = [];
  }
}
