// Messages that wait for the room's socket. Each belongs to the visit in which it was written.

interface Waiting {
  message: string | object;
  roomSessionId: string | null;
  /** Being sent another way: it stays here until that has failed. */
  isWithheld: boolean;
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

  /** A message too many is dropped. */
  add(message: string | object, roomSessionId: string | null): void {
    const type = typeOf(message);
    this.waiting = this.waiting.filter((one) => {
      const oneType = typeOf(one.message);
      if (one.roomSessionId !== roomSessionId) return oneType === 'LEAVE_ROOM';
      return oneType !== type || !STATES.includes(type);
    });
    if (this.waiting.length < MAX_WAITING) this.waiting.push({ message, roomSessionId, isWithheld: false });
  }

  /** Keeps a message back while it is sent another way. False when it does not wait here. */
  withhold(message: string | object): boolean {
    const entry = this.waiting.find((one) => one.message === message);
    if (entry) entry.isWithheld = true;
    return entry !== undefined;
  }

  withdraw(message: string | object): void {
    this.waiting = this.waiting.filter((one) => one.message !== message);
  }

  /** The other way has failed. */
  allow(message: string | object): void {
    const entry = this.waiting.find((one) => one.message === message);
    if (entry) entry.isWithheld = false;
  }

  /** Sends what may go out in this visit, in order. What belongs to another one is forgotten. */
  flush(roomSessionId: string, roomId: string, send: (message: string | object) => boolean): void {
    this.waiting = this.waiting.filter(({ message, isWithheld, ...entry }) => {
      const isOwn = entry.roomSessionId === roomSessionId;
      if (!isOwn && !freesAnotherRoom(message, roomId)) return false;
      return isWithheld || !send(message);
    });
  }

  clear(): void {
    this.waiting = [];
  }
}
