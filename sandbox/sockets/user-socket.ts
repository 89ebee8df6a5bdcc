import type { FastifyInstance } from 'fastify';
import { countDay } from '../world/agency-targets';
import { connect, signIn, type WorldOf } from './connect';

/** /ws/me: everything addressed to a user personally. Clients send nothing here but the heartbeat. */
export function registerUserSocket(app: FastifyInstance, worldOf: WorldOf) {
  app.get('/ws/me', { websocket: true }, (socket, request) => {
    const world = worldOf(request);
    const user = signIn(world, socket, request);
    if (!user) return;
    connect(world, socket, request, user, null, () => {});
    // Hosts of an agency must open the application on a number of days each month.
    countDay(world, user.id);
  });
}
