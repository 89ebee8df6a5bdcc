// Replaces the network in unit tests: responds to the application's requests, and records them.

export interface Call {
  method: string;
  path: string;
  headers: Record<string, string>;
  /** The parsed JSON body. */
  body: unknown;
}

export interface Reply {
  status?: number;
  /** A string is sent as it is, everything else as JSON. */
  body?: unknown;
  headers?: Record<string, string>;
}

/** The responses by "METHOD /path". A request without a response stays open until it is aborted. */
export type Routes = Record<string, (call: Call) => Reply | Promise<Reply>>;

/**
 * With real timers, the first test of a file may wait so long for its code that open requests time out. Such
 * timeouts are ignored, because they would fail the test.
 */
const isRealTime = () => !Object.hasOwn(setTimeout, 'clock');
const USUAL_TIMEOUT_MS = 15_000;

export function fakeBackend(routes: Routes) {
  const calls: Call[] = [];
  /** Printed if the test fails, except by a timeout. */
  const unanswered = new Set<string>();
  Object.assign(globalThis, { unanswered });

  globalThis.fetch = (async (address: string, request: RequestInit = {}) => {
    const path = address.replace(/^https?:\/\/[^/]+/, '');
    const { method = 'GET', signal } = request;
    const call: Call = {
      method,
      path,
      headers: request.headers as Record<string, string>,
      body: typeof request.body === 'string' ? JSON.parse(request.body) : undefined,
    };
    calls.push(call);
    const began = Date.now();
    const aborted = new Promise<never>((_, reject) => {
      signal?.addEventListener('abort', () => {
        if (!isRealTime() || Date.now() - began < USUAL_TIMEOUT_MS) reject(new Error('Aborted'));
      });
    });
    const route = routes[`${method} ${path}`];
    if (!route) unanswered.add(`${method} ${path}`);
    const answer = route?.(call) ?? new Promise<never>(() => {});
    const { status = 200, body = null, headers } = await Promise.race([answer, aborted]);
    const text = typeof body === 'string' ? body : JSON.stringify(body);
    return {
      status,
      ok: status >= 200 && status < 300,
      headers: new Headers(headers),
      text: async () => text,
      json: async () => JSON.parse(text),
    };
  }) as unknown as typeof fetch;

  return {
    calls,
    callsOf: (route: string) => calls.filter((call) => `${call.method} ${call.path}` === route),
  };
}

/** Returns an access token that expires in `seconds`. Tokens with different names differ. */
export function accessToken(seconds = 3600, name = ''): string {
  const payload = { sub: name, exp: Math.floor(Date.now() / 1000) + seconds };
  return `head.${Buffer.from(JSON.stringify(payload)).toString('base64url')}.signature`;
}

/** A promise that the test resolves with `give`. */
export function later<T>() {
  let give!: (value: T) => void;
  const promise = new Promise<T>((resolve) => {
    give = resolve;
  });
  return { promise, give };
}
