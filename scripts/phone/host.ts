// What Node provides to the simulated phone: time, random numbers, the network, and the layout of views. The
// application sends its requests to 10.0.2.2, the emulator's address for this machine. They go to the sandbox.
import { createDecipheriv, randomFillSync, randomUUID } from 'node:crypto';
import { request } from 'node:http';
import vm from 'node:vm';
import WebSocket from 'ws';
import { newEngine } from './engine';
import { makeLayout } from './layout';
import { makeVoice } from './voice';

export type Log = (kind: string, text: string) => void;

interface HttpResponse {
  status: number;
  url: string;
  headers: [string, string][];
  bytes: Uint8Array;
}

const SANDBOX_HOSTS = /^(10\.0\.2\.2|127\.0\.0\.1|localhost)$/;

export type Host = Awaited<ReturnType<typeof makeHost>>;

/** `base` is the address of the sandbox. http://name.localhost:8787 is a separate world. */
export async function makeHost(base: string, log: Log) {
  const { hostname, port } = new URL(base);
  const world = /^(.+)\.localhost$/.exec(hostname)?.[1] ?? 'main';
  const timers = new Map<number, NodeJS.Timeout>();
  const sockets = new Map<number, WebSocket>();
  let lastTimer = 0;
  let openRequests = 0;
  let isStopped = false;
  let stopVoice = () => {};

  return {
    log(kind: string, text: unknown) {
      if (!isStopped) log(kind, String(text));
    },
    now: () => performance.now(),
    uuid: () => randomUUID(),
    random: <T extends NodeJS.ArrayBufferView>(array: T) => randomFillSync(array),
    decrypt(key: Uint8Array, iv: Uint8Array, content: Uint8Array, tag: Uint8Array) {
      const cipher = createDecipheriv(key.length === 16 ? 'aes-128-gcm' : 'aes-256-gcm', key, iv).setAuthTag(
        tag,
      );
      return Buffer.concat([cipher.update(content), cipher.final()]);
    },
    toBase64: (data: string | Uint8Array) => Buffer.from(data as string).toString('base64'),
    toText: (data: Uint8Array) => Buffer.from(data).toString('utf8'),
    encode: (text: string) => Buffer.from(text),
    atob,
    btoa,
    newRuntime: (): typeof globalThis => vm.runInContext('globalThis', newEngine()),
    voice(tell: (event: string, data: object) => void) {
      const { webrtc, stop } = makeVoice(tell, randomUUID);
      stopVoice = stop;
      return webrtc;
    },
    layout: await makeLayout(),

    timer(work: () => void, delay: number, isRepeated = false): number {
      const id = ++lastTimer;
      const run = () => {
        if (!isRepeated) timers.delete(id);
        work();
      };
      timers.set(id, (isRepeated ? setInterval : setTimeout)(run, delay));
      return id;
    },
    clear(id: number) {
      clearTimeout(timers.get(id));
      timers.delete(id);
    },

    isNetworkIdle: () => openRequests === 0,
    http: (method: string, url: string, headers: [string, string][], body: string | Uint8Array | null) =>
      new Promise<HttpResponse>((done, fail) => {
        const { hostname: name, host, pathname, search } = new URL(url);
        if (!SANDBOX_HOSTS.test(name)) return fail(new Error(`Unable to resolve host "${name}"`));
        const bytes = body === null || body === undefined ? '' : Buffer.from(body as string);
        const ownHeaders = { 'x-sandbox-world': world, host, 'content-length': bytes.length };
        const outgoing = request(
          {
            host: '127.0.0.1',
            port,
            path: pathname + search,
            method,
            headers: { ...Object.fromEntries(headers ?? []), ...ownHeaders },
          },
          async (response) => {
            // The connection may break in the middle of a response.
            const parts: Buffer[] | null = await response.toArray().catch((error) => {
              fail(error);
              return null;
            });
            if (!parts || isStopped) return;
            const status = response.statusCode ?? 0;
            if (status >= 400) log('http', `${status} ${method} ${pathname}${search}`);
            const responseHeaders = Object.entries(response.headers).map(([key, value]): [string, string] => [
              key,
              String(value),
            ]);
            done({ status, url, headers: responseHeaders, bytes: Buffer.concat(parts) });
          },
        );
        if (pathname === '/client-errors') log('uncaught', `the application tells of ${bytes}`);
        openRequests++;
        outgoing.on('close', () => void openRequests--);
        outgoing.on('error', fail);
        outgoing.end(bytes);
      }),
    socket(
      id: number,
      url: string,
      protocols: string[],
      headers: Record<string, string>,
      tell: (event: string, data: object) => void,
    ) {
      const { host, pathname, search } = new URL(url);
      const socket = new WebSocket(`ws://127.0.0.1:${port}${pathname}${search}`, [...protocols], {
        headers: { ...headers, 'x-sandbox-world': world, host, origin: `http://${host}` },
      });
      sockets.set(id, socket);
      // Each event is delivered in a separate task, so that the promises of one run before the next.
      const later = (event: string, data: object) => void setImmediate(() => isStopped || tell(event, data));
      socket.on('open', () => later('websocketOpen', { protocol: socket.protocol }));
      socket.on('message', (data: Buffer, isBinary) =>
        later('websocketMessage', {
          type: isBinary ? 'binary' : 'text',
          data: data.toString(isBinary ? 'base64' : 'utf8'),
        }),
      );
      socket.on('close', (code, reason) => later('websocketClosed', { code, reason: String(reason) }));
      socket.on('error', ({ message }) => later('websocketFailed', { message }));
    },
    socketSend: (id: number, data: string, isBinary = false) =>
      sockets.get(id)?.send(isBinary ? Buffer.from(data, 'base64') : data),
    // 1005 stands for a missing code and must not be sent.
    socketClose: (id: number, code: number, reason?: string) =>
      sockets.get(id)?.close(code === 1005 ? 1000 : code || 1000, reason ?? ''),

    stop() {
      isStopped = true;
      stopVoice();
      for (const timer of timers.values()) clearTimeout(timer);
      for (const socket of sockets.values()) socket.terminate();
    },
  };
}
