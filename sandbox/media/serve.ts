// The voice server's door: signalling below /media/rtc on the sandbox's own port, media on loopback UDP ports.
import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import { type World, worldState } from '../world/world';
import type { JoinQuery } from './join';
import { readTicket, worldOfTicket } from './tickets';
import type { VoiceRoom } from './voice-room';

export const voiceRooms = worldState(() => new Map<string, VoiceRoom>());
/** Until when nothing of a user gets through, by user id. */
export const cutOff = worldState(() => new Map<string, number>());

export function registerVoice(app: FastifyInstance, worldNamed: (name: string) => World): void {
  const served = new Set<World>();

  const bearerOf = (request: FastifyRequest) => {
    const token = (request.query as JoinQuery).access_token ?? '';
    const name = worldOfTicket(token);
    const world = name ? worldNamed(name) : null;
    return { world, ticket: world ? readTicket(world, token) : null };
  };
  const refuseOthers = async (request: FastifyRequest, reply: FastifyReply) => {
    const { world, ticket } = bearerOf(request);
    if (ticket === null) return reply.code(401).send('invalid token');
    const isCutOff = world && ticket && (cutOff(world).get(ticket.userId) ?? 0) > Date.now();
    // Tickets end with the process that handed them out: a new one helps, which a refusal would not say.
    if (!ticket || isCutOff) return reply.code(503).send('try again');
  };

  // The client warms the connection up with it.
  app.head('/media', () => '');
  app.get('/media/rtc/validate', { preValidation: refuseOthers }, () => 'success');
  // Tells the client to speak the protocol with two connections, one in and one out.
  app.get('/media/rtc/v1/validate', (_request, reply) => reply.code(404).send('not found'));

  app.get('/media/rtc', { websocket: true, preValidation: refuseOthers }, async (socket, request) => {
    const { world, ticket } = bearerOf(request);
    if (!world || !ticket) return socket.close();
    served.add(world);
    try {
      // WebRTC takes a second to load, which only those who talk should wait for.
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
