import { isIP } from 'node:net';
import { DisconnectReason, LeaveRequest, LeaveRequest_Action, SignalResponse } from '@livekit/protocol';
import type { FastifyRequest } from 'fastify';
import type { WebSocket } from 'ws';
import { Participant } from './participant';
import type { MediaAddress } from './peer-connection';
import type { Ticket } from './tickets';
import { VoiceRoom } from './voice-room';

export interface JoinQuery {
  access_token?: string;
  auto_subscribe?: string;
  reconnect?: string;
  sid?: string;
}

/** Media takes the way that signalling took; only an emulator knows this machine by another address. */
function addressOf(request: FastifyRequest): MediaAddress {
  const local = String(request.socket.localAddress).replace('::ffff:', '');
  const bind = isIP(local) === 4 ? local : '127.0.0.1';
  return { bind, announce: isIP(request.hostname) === 4 ? request.hostname : bind };
}

/** For those who are not known here any more. */
function askToJoinAfresh(socket: WebSocket): void {
  const reason = DisconnectReason.STATE_MISMATCH;
  const value = new LeaveRequest({ reason, action: LeaveRequest_Action.RECONNECT });
  socket.send(new SignalResponse({ message: { case: 'leave', value } }).toBinary());
  socket.close();
}

export function join(
  rooms: Map<string, VoiceRoom>,
  ticket: Ticket,
  socket: WebSocket,
  request: FastifyRequest,
): void {
  const query = request.query as JoinQuery;
  let room = rooms.get(ticket.room);
  if (query.reconnect === '1') {
    const participant = room?.participants.get(ticket.userId);
    if (participant && participant.sid === query.sid) participant.attach(socket, true);
    else askToJoinAfresh(socket);
    return;
  }
  if (!room) {
    room = new VoiceRoom(ticket.room, () => rooms.delete(ticket.room));
    rooms.set(ticket.room, room);
  }
  const isAutoSubscribed = query.auto_subscribe !== '0';
  room.add(new Participant(room, ticket, addressOf(request), isAutoSubscribed), socket);
}
