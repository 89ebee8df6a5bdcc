// Shared by both kinds of sockets: signing in, sending frames, the heartbeat.
import { randomUUID } from 'node:crypto';
import type { FastifyRequest } from 'fastify';
import type { WebSocket } from 'ws';
import type { ClientMessage } from '@/shared/wire/event';
import { toWire } from '../http/addresses';
import { frameTo, withRealIds } from '../http/door';
import { type Connection, REFUSED } from '../world/connections';
import { logRequest } from '../world/faults';
import type { Person } from '../world/records';
import type { World } from '../world/world';

export type WorldOf = (request: FastifyRequest) => World;

export const CLOSE = {
  tokenExpired: 4401,
  refused: REFUSED,
  roomGone: 4404,
  joinedElsewhere: 4409,
} as const;

/**
 * A close reason may have 123 bytes. This keeps only 120, because a character that is cut in two turns into "�", which
 * can be longer.
 */
const fitting = (reason?: string) => reason && Buffer.from(reason).subarray(0, 120).toString();

/** The id of the phone that the socket belongs to; "" if the client never sent one. */
export function deviceOf(world: World, request: FastifyRequest): string {
  const { token = '', deviceId } = request.query as { token?: string; deviceId?: string };
  return deviceId || (world.sessions.verify(token)?.deviceId ?? '');
}

/** The user that the `token` of the address names; closes the socket when there is none. */
export function signIn(world: World, socket: WebSocket, request: FastifyRequest): Person | null {
  const { token = '' } = request.query as { token?: string };
  const session = world.sessions.verify(token);
  const user = session && world.people.get(session.userId);
  if (!user) {
    socket.close(CLOSE.tokenExpired, 'Access token expired');
    return null;
  }
  const ban = user.banned?.message ?? world.bannedDevices.get(deviceOf(world, request));
  if (ban !== undefined) {
    socket.close(CLOSE.refused, fitting(ban));
    return null;
  }
  return user;
}

/** Adds the socket to the world, and calls `onMessage` for every message but heartbeats. */
export function connect(
  world: World,
  socket: WebSocket,
  request: FastifyRequest,
  user: Person,
  roomId: string | null,
  onMessage: (connection: Connection, message: ClientMessage) => void,
): Connection {
  const origin = `${request.protocol}://${request.host}`;
  const { connections } = world;
  const connection: Connection = {
    id: randomUUID(),
    userId: user.id,
    deviceId: deviceOf(world, request),
    origin,
    roomId,
    send: (frame) => socket.send(toWire(frameTo(world, connection, frame), origin)),
    close(code, reason) {
      // Throws an error for codes that can't be sent, such as 1006. The socket then stays open.
      socket.close(code, fitting(reason));
      connections.all.delete(connection);
    },
  };
  connections.all.add(connection);
  user.lastSeenAt = world.now();
  logRequest(world.requests, {
    method: 'WS',
    path: roomId ? `/ws/rooms/${roomId}` : '/ws/me',
    status: 101,
    userId: user.id,
    at: world.now(),
  });

  socket.on('message', (data) => {
    let message: ClientMessage;
    try {
      message = JSON.parse(data.toString()) as ClientMessage;
    } catch {
      return;
    }
    if (typeof message?.type !== 'string') return;
    if (message.type === 'PING') return connections.deliver(connection, { type: 'PONG' });
    try {
      onMessage(connection, withRealIds(world, user, `room ${message.type}`, message));
    } catch (error) {
      console.error(`The socket message ${message.type} failed:`, error);
    }
  });
  socket.on('close', () => {
    connections.all.delete(connection);
    user.lastSeenAt = world.now();
  });
  socket.on('error', () => socket.terminate());
  return connection;
}
