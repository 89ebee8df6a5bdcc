// Who is connected to the two kinds of sockets, and how an event reaches them.
import type { EventEnvelope } from '@/shared/wire/event';

export interface Connection {
  id: string;
  userId: string;
  /** "" when the client named none. */
  deviceId: string;
  /** The origin that the client reached the sandbox by; addresses in its events begin with it. */
  origin: string;
  /** Null on a user socket. */
  roomId: string | null;
  send(frame: EventEnvelope): void;
  close(code: number, reason?: string): void;
}

/** The close that says: do not come back. */
export const REFUSED = 4403;

/** An event as senders write it; id and time are added. */
export type OutgoingEvent = EventEnvelope & Record<string, unknown>;

export interface Connections {
  all: Set<Connection>;
  /** Sends to these users' connections stop while their id is here; "*" silences everybody. */
  silent: Set<string>;
  ofUser(userId: string): Connection[];
  inRoom(roomId: string): Connection[];
  deliver(connection: Connection, frame: EventEnvelope): void;
  closeAll(code: number, reason?: string): void;
  refuse(isMeant: (connection: Connection) => boolean, reason: string): void;
}

export function createConnections(): Connections {
  const all = new Set<Connection>();
  const silent = new Set<string>();
  return {
    all,
    silent,
    ofUser: (userId) => [...all].filter((c) => c.roomId === null && c.userId === userId),
    inRoom: (roomId) => [...all].filter((c) => c.roomId === roomId),
    deliver(connection, frame) {
      if (!silent.has('*') && !silent.has(connection.userId)) connection.send(frame);
    },
    closeAll(code, reason) {
      for (const connection of [...all]) connection.close(code, reason);
    },
    refuse(isMeant, reason) {
      for (const connection of [...all].filter(isMeant)) connection.close(REFUSED, reason);
    },
  };
}
