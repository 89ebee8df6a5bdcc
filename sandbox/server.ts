// The whole backend in one process: REST, sockets, pictures and the web client on one port.
import { join } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import cors from '@fastify/cors';
import websocket from '@fastify/websocket';
import fastify, { type FastifyInstance, type FastifyReply, type FastifyRequest } from 'fastify';
import { registerCdn } from './cdn/serve';
import { controls } from './controls';
import { fromWire, toWire } from './http/addresses';
import { inDialect, refusingRepeatedGifts } from './http/dialect';
import { answerTo, withRealIds } from './http/door';
import type { Body } from './http/input';
import { Refusal, refuse } from './http/refusal';
import type { Call, Route } from './http/route';
import { createWebClient, isPageLoad, isRead } from './http/web-client';
import { registerVoice } from './media/serve';
import { routes } from './rest';
import { registerRoomSocket } from './sockets/room-socket';
import { registerUserSocket } from './sockets/user-socket';
import { type LoggedRequest, logRequest, takePlannedAnswer } from './world/faults';
import { honoursKeyOf, once } from './world/once';
import type { World } from './world/world';
import { createWorlds, MAIN_WORLD, worldNameOf } from './worlds';

export interface SandboxOptions {
  /** 0 takes any free port. */
  port?: number;
  /** Defaults to the loopback addresses. */
  host?: string;
  /** The folder of the built web client. */
  webFolder?: string;
}

export interface Sandbox {
  url: string;
  /** Returns the world with this name, and creates it if needed. Tests may read and change it. */
  world(name?: string): World;
  close(): Promise<void>;
}

const WEB_CLIENT = process.env.WEB_DIR ?? join(__dirname, '../dist/web');
/** Large, because uploads are sent as base64 in JSON. */
const BODY_LIMIT = 64 * 1024 * 1024;
// The sandbox answers page loads below these paths itself; all others get the web client.
const OWN_PAGES = /^\/(?:sandbox|cdn|m)\//;
const LOOPBACK = /^https?:\/\/(?:localhost|127\.0\.0\.1|\[::1\]|[a-z0-9-]+\.localhost)(?::\d+)?$/i;

const pathOf = (request: FastifyRequest) => {
  const path = request.url.split('?')[0] ?? '/';
  try {
    return decodeURIComponent(path);
  } catch {
    return path;
  }
};
const originOf = (request: FastifyRequest) => `${request.protocol}://${request.host}`;

/** The person whose valid access token the request carries, else null. */
function callerOf(world: World, request: FastifyRequest) {
  const token = /^Bearer (.+)$/.exec(request.headers.authorization ?? '')?.[1];
  const session = token ? world.sessions.verify(token) : null;
  return session ? (world.people.get(session.userId) ?? null) : null;
}

/**
 * Breaks the connection in the middle of the response. If nothing had been sent, browsers
 * would retry by themselves.
 */
function breakOff(request: FastifyRequest, reply: FastifyReply): void {
  reply.hijack();
  const origin = request.headers.origin;
  reply.raw.writeHead(200, {
    'Content-Length': 99,
    ...(origin && { 'Access-Control-Allow-Origin': origin }),
  });
  // `request.raw.destroy()` would leave the connection open, because the request has been read.
  reply.raw.write('{', () => request.raw.socket.destroy());
}

export async function createSandbox(options: SandboxOptions = {}): Promise<Sandbox> {
  const worlds = createWorlds();
  const client = createWebClient(options.webFolder ?? WEB_CLIENT);
  const closing = new AbortController();
  const logged = new WeakMap<FastifyRequest, LoggedRequest>();
  const lost = new WeakSet<FastifyRequest>();
  const worldOf = (request: FastifyRequest) => worlds.get(worldNameOf(request.headers));

  const app = fastify({
    bodyLimit: BODY_LIMIT,
    forceCloseConnections: true,
    exposeHeadRoutes: true,
    routerOptions: { maxParamLength: 500 },
  });

  await app.register(cors, {
    origin: (origin, done) => done(null, Boolean(origin && LOOPBACK.test(origin))),
    methods: ['GET', 'HEAD', 'POST', 'PUT', 'PATCH', 'DELETE'],
    allowedHeaders: [
      'Authorization',
      'Content-Type',
      'If-None-Match',
      'Range',
      'X-App-Build',
      'X-App-Distribution',
      'X-App-Version',
      'X-Asset-Version',
      'X-Device-Id',
      'X-Idempotency-Key',
      'X-Sandbox-World',
    ],
    exposedHeaders: ['Date', 'ETag', 'Content-Length', 'Content-Range', 'Retry-After'],
    maxAge: 600,
  });
  await app.register(websocket, {
    preClose(done) {
      const { clients } = app.websocketServer;
      for (const socket of clients) socket.close(1001, 'Server closed');
      const impatient = setTimeout(() => {
        for (const socket of clients) socket.terminate();
      }, 200);
      app.websocketServer.close(() => {
        clearTimeout(impatient);
        done();
      });
    },
  });

  app.removeContentTypeParser('application/json');
  app.addContentTypeParser('application/json', { parseAs: 'string' }, (request, body, done) => {
    try {
      done(null, body ? fromWire(String(body), originOf(request)) : {});
    } catch {
      done(refuse(400, 'INVALID_INPUT', 'The body is no valid JSON.'));
    }
  });

  app.addContentTypeParser('*', { parseAs: 'buffer' }, (_request, body, done) => done(null, body));

  const pages = new Set(routes.filter((route) => route.page).map((route) => route.path));

  app.addHook('onRequest', async (request, reply) => {
    const path = pathOf(request);
    if (isPageLoad(request) && !pages.has(request.routeOptions.url ?? '') && !OWN_PAGES.test(path)) {
      await client.page(path, request, reply);
      return reply;
    }
    if (path.startsWith('/sandbox/')) return;
    const world = worldOf(request);
    // Clients take the server's time from this header.
    reply.header('Date', new Date(world.now()).toUTCString());
    // A proxy could otherwise hand one user's answers to the next. Files have a rule of their own.
    reply.header('Cache-Control', 'no-store');
    const answer = takePlannedAnswer(world.planned, request.method, path);
    if (!request.is404 || answer) {
      const entry: LoggedRequest = {
        method: request.method,
        path,
        status: null,
        userId: null,
        at: world.now(),
      };
      logRequest(world.requests, entry);
      logged.set(request, entry);
    }
    if (answer?.isLost) lost.add(request);
    if (answer?.delayMs) await sleep(answer.delayMs, undefined, { signal: closing.signal }).catch(() => {});
    if (answer?.status !== undefined) {
      reply.code(answer.status);
      if (answer.body === undefined) return reply.send();
      return reply.type('application/json').send(toWire(answer.body, originOf(request)));
    }
  });

  app.addHook('onResponse', async (request, reply) => {
    const entry = logged.get(request);
    if (entry) entry.status = reply.statusCode;
  });

  app.setErrorHandler((error: Error & { statusCode?: number }, request, reply) => {
    if (error instanceof Refusal) {
      return reply.code(error.status).send({ message: error.message, code: error.code, ...error.extra });
    }
    const status = error.statusCode ?? 500;
    if (status < 500) return reply.code(status).send({ message: error.message, code: 'INVALID_INPUT' });
    console.error(`${request.method} ${request.url.split('?')[0]} failed:`, error);
    return reply.code(500).send({ message: 'Server error. Please try again later.', code: 'INTERNAL_ERROR' });
  });

  app.setNotFoundHandler(async (request, reply) => {
    const path = pathOf(request);
    if (isRead(request) && (await client.file(path, request, reply))) return reply;
    const { requests, now } = worldOf(request);
    logRequest(requests, { method: request.method, path, status: 404, userId: null, at: now() });
    const message = `Nothing answers ${request.method} ${path}.`;
    if (!path.startsWith('/cdn/')) console.warn(message);
    return reply.code(404).send({ message, code: 'NOT_FOUND' });
  });

  const serve = async (route: Route, request: FastifyRequest, reply: FastifyReply) => {
    const world = worldOf(request);
    const deviceId = String(request.headers['x-device-id'] ?? '');
    const user = callerOf(world, request);
    const entry = logged.get(request);
    if (entry) entry.userId = user?.id ?? null;
    if (!route.path.startsWith('/sandbox/')) {
      const deviceBan = world.bannedDevices.get(deviceId);
      if (deviceBan !== undefined) throw refuse(403, 'DEVICE_BANNED', deviceBan);
      if (user?.banned) throw refuse(403, 'ACCOUNT_BANNED', user.banned.message);
    }
    if (route.signedIn && !user) throw refuse(401, 'UNAUTHENTICATED', 'You need to log in to continue.');
    const origin = originOf(request);
    const file = Buffer.isBuffer(request.body) ? request.body : null;
    const body = !file && request.body && typeof request.body === 'object' ? (request.body as Body) : {};
    const { params, query } = request;
    const routeName = `${route.method} ${route.path}`;
    const call = {
      world,
      user,
      deviceId,
      origin,
      file,
      reply,
      headers: request.headers,
      ...withRealIds(world, user, routeName, { params, query, body }),
    };
    const run = () => route.handler(call as unknown as Call<never, never>);
    const key = request.headers['x-idempotency-key'];
    const name = `${request.method} ${request.url}`;
    const isKeyed = user && key && !isRead(request) && honoursKeyOf(world, name);
    const result = await refusingRepeatedGifts(world, routeName, key, () =>
      isKeyed ? once(world, user, `${name} ${key}`, run) : run(),
    );
    if (lost.has(request)) return breakOff(request, reply);
    if (result === reply || reply.sent) return reply;
    if (result === undefined) return reply.code(204).send();
    const answer = answerTo(world, user, routeName, result);
    // Only real clients send a version. Tests that call the API directly get the answer unchanged.
    const translated = request.headers['x-app-version'] ? inDialect(world, routeName, answer) : answer;
    return reply.type('application/json; charset=utf-8').send(toWire(translated, origin));
  };

  const add = (target: FastifyInstance, route: Route) => {
    const { method, path } = route;
    if (target.hasRoute({ method, url: path })) {
      console.error(`${method} ${path} is written twice; the first one answers.`);
      return;
    }
    target.route({ method, url: path, handler: (request, reply) => serve(route, request, reply) });
  };
  for (const route of [...controls(worlds), ...routes]) add(app, route);

  registerCdn(app);
  registerUserSocket(app, worldOf);
  registerRoomSocket(app, worldOf);
  registerVoice(app, worlds.get);

  await app.listen({ port: options.port ?? 0, host: options.host ?? 'localhost' });
  const address = app.server.address();
  const port = address && typeof address === 'object' ? address.port : options.port;

  return {
    url: `http://localhost:${port}`,
    world: (name = MAIN_WORLD) => worlds.get(name),
    async close() {
      closing.abort();
      worlds.stop();
      await app.close();
    },
  };
}
