// The open sockets of both kinds, and sending events to them.
import type { EventEnvelope } from '@/shared/wire/event';

export interface Connection {
  id: string;
  userId: string;
  /** "" if the client sent none. */
  deviceId: string;
  /** The origin that the client used. File URLs in its events begin with it. */
  origin: string;
  /** Null on a user socket. */
  roomId: string | null;
  send(frame: EventEnvelope): void;
  close(code: number, reason?: string): void;
}

/** The close code that tells a client not to reconnect. */
export const REFUSED = 4403;

/** An event before its id and time are added. */
export type OutgoingEvent = EventEnvelope & Record<string, unknown>;

export interface Connections {
  all: Set<Connection>;
  /** Ids of users whose sockets get nothing at present; "*" stands for everybody. */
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
