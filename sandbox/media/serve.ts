// The voice server. Signalling runs below /media/rtc on the sandbox's port, media over this machine's UDP ports.
import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import { type World, worldState } from '../world/world';
import type { JoinQuery } from './join';
import { readTicket, worldOfTicket } from './tickets';
import type { VoiceRoom } from './voice-room';

export const voiceRooms = worldState(() => new Map<string, VoiceRoom>());
/** By user id: until when /sandbox/voice refuses the user's voice connections. */
export const cutOff = worldState(() => new Map<string, number>());

export function registerVoice(app: FastifyInstance, worldNamed: (name: string) => World): void {
  const served = new Set<World>();

  const bearerOf = (request: FastifyRequest) => {
    const token = (request.query as JoinQuery).access_token ?? '';
    const name = worldOfTicket(token);
    const world = name ? worldNamed(name) : null;
    return { world, ticket: world ? readTicket(world, token) : null };
  };
  const requireTicket = async (request: FastifyRequest, reply: FastifyReply) => {
    const { world, ticket } = bearerOf(request);
    if (ticket === null) return reply.code(401).send('invalid token');
    const isCutOff = world && ticket && (cutOff(world).get(ticket.userId) ?? 0) > Date.now();
    // After a restart the server doesn't know its tickets. With a 503 the client gets a new one; after a 401 it would
    // give up.
    if (!ticket || isCutOff) return reply.code(503).send('try again');
  };

  // Clients call this early to warm up the connection.
  app.head('/media', () => '');
  app.get('/media/rtc/validate', { preValidation: requireTicket }, () => 'success');

  app.get('/media/rtc', { websocket: true, preValidation: requireTicket }, async (socket, request) => {
    const { world, ticket } = bearerOf(request);
    if (!world || !ticket) return socket.close();
    served.add(world);
    try {
      // Loading WebRTC takes a second, so it waits until somebody joins.
      const { join } = await import('./join');
      join(voiceRooms(world), ticket, socket, request);
    } catch (error) {
      console.error('Joining a voice room failed:', error);
      socket.terminate();
    }
  });

  app.addHook('onClose', async () => {
    for (const world of served) for (const room of [...voiceRooms(world).values()]) room.shutDown();
  });
}
