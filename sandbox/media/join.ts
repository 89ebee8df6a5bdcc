import { spawnSync } from 'node:child_process';
import { isIP } from 'node:net';
import { release } from 'node:os';
import { DisconnectReason, LeaveRequest, LeaveRequest_Action, SignalResponse } from '@livekit/protocol';
import type { FastifyRequest } from 'fastify';
import type { WebSocket } from 'ws';
import { networkAddresses } from '../network';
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

/**
 * True in WSL, unless its network is "mirrored". Programs on Windows then reach a loopback address by TCP, but not by UDP,
 * which media needs.
 */
const isBehindWindows = () =>
  /microsoft/i.test(release()) &&
  spawnSync('wslinfo', ['--networking-mode'], { encoding: 'utf8' }).stdout?.trim() !== 'mirrored';

/**
 * Media uses the address on which signalling arrived. An emulator reaches this machine under another address,
 * so that one is announced to it.
 */
function addressOf(request: FastifyRequest): MediaAddress {
  const local = String(request.socket.localAddress).replace('::ffff:', '');
  const bind = isIP(local) === 4 ? local : '127.0.0.1';
  // Firefox doesn't send media to loopback addresses. Only simulated phones, which run on this machine, name no client.
  const { 'user-agent': client = '' } = request.headers;
  const isRefused =
    bind.startsWith('127.') && (isBehindWindows() ? client !== '' : client.includes('Firefox'));
  const outer = isRefused && networkAddresses()[0];
  if (outer) return { bind: outer, announce: outer };
  return { bind, announce: isIP(request.hostname) === 4 ? request.hostname : bind };
}

/** Tells a client to join again, because this server no longer knows it. */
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
