// For tests: REST calls and sockets of one user in one world.
import WebSocket from 'ws';
import type { SessionRecord } from '@/shared/wire/account';
import type { EventEnvelope } from '@/shared/wire/event';
import type { Sandbox } from './server';
import { type HttpAnswer, httpFetch } from './test-fetch';
import { DEMO_PASSWORD } from './world/passwords';

export interface Answer<T> {
  status: number;
  headers: HttpAnswer['headers'];
  body: T;
}

export interface TestSocket {
  /** Returns the next frame of a type, and waits if there is none yet. Each frame is returned only once. */
  next<Payload = Record<string, unknown>>(type: string): Promise<EventEnvelope<Payload>>;
  /** Every frame so far. */
  heard: EventEnvelope[];
  /** The types of all frames that `next` has not returned yet. */
  waiting(): string[];
  send(message: object): void;
  close(): void;
  closed: Promise<{ code: number; reason: string }>;
}

/** Somebody who is signed out, unless `headers` has an access token. */
export function caller(sandbox: Sandbox, world = 'main', headers: Record<string, string> = {}) {
  const common = { 'x-sandbox-world': world, ...headers };

  // biome-ignore lint/suspicious/noExplicitAny: tests read answers of every shape
  async function call<T = any>(method: string, path: string, body?: unknown, extra = {}): Promise<Answer<T>> {
    const response = await httpFetch(sandbox.url + path, {
      method,
      headers: { ...common, ...(body === undefined ? {} : { 'content-type': 'application/json' }), ...extra },
      body: body === undefined ? undefined : JSON.stringify(body),
    });
    const text = await response.text();
    const isJson = response.headers.get('content-type')?.includes('json');
    return {
      status: response.status,
      headers: response.headers,
      body: (isJson ? JSON.parse(text) : text) as T,
    };
  }

  return {
    call,
    async socket(path: string, token: string): Promise<TestSocket> {
      const address = `${sandbox.url.replace('http', 'ws')}${path}${path.includes('?') ? '&' : '?'}token=${token}`;
      const socket = new WebSocket(address, { headers: common });
      const unreadFrames: EventEnvelope[] = [];
      const heard: EventEnvelope[] = [];
      const wanted: { type: string; take(frame: EventEnvelope): void }[] = [];
      socket.on('message', (data) => {
        const frame = JSON.parse(data.toString()) as EventEnvelope;
        heard.push(frame);
        const index = wanted.findIndex(({ type }) => type === frame.type);
        if (index < 0) unreadFrames.push(frame);
        else wanted.splice(index, 1)[0]!.take(frame);
      });
      const closed = new Promise<{ code: number; reason: string }>((resolve) => {
        socket.on('close', (code, reason) => resolve({ code, reason: reason.toString() }));
      });
      await new Promise((resolve, reject) => socket.once('open', resolve).once('error', reject));
      return {
        next: <Payload>(type: string) =>
          new Promise<EventEnvelope<Payload>>((resolve) => {
            const index = unreadFrames.findIndex((frame) => frame.type === type);
            const take = (frame: EventEnvelope) => resolve(frame as EventEnvelope<Payload>);
            if (index < 0) wanted.push({ type, take });
            else take(unreadFrames.splice(index, 1)[0]!);
          }),
        heard,
        waiting: () => unreadFrames.map(({ type }) => type),
        send: (message) => socket.send(JSON.stringify(message)),
        close: () => socket.close(),
        closed,
      };
    },
  };
}

/** Signs a demo person in: `const asha = await signedIn(sandbox, 'asha')`, then `asha.call('GET', '/me')`. */
export async function signedIn(sandbox: Sandbox, username: string, world = 'main') {
  const anybody = caller(sandbox, world, { 'x-device-id': `test-${username}` });
  const answer = await anybody.call<SessionRecord>('POST', '/auth/login', {
    identifier: username,
    password: DEMO_PASSWORD,
  });
  if (answer.status !== 200) throw new Error(`${username} cannot sign in: ${JSON.stringify(answer.body)}`);
  const session = answer.body;
  const own = caller(sandbox, world, {
    'x-device-id': `test-${username}`,
    authorization: `Bearer ${session.accessToken}`,
  });
  return {
    session,
    userId: session.userId,
    call: own.call,
    socket: (path: string) => own.socket(path, session.accessToken),
  };
}
