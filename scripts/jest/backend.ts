// The network edge of unit tests: answers what the application fetches, and keeps what it asked for.

export interface Call {
  method: string;
  path: string;
  headers: Record<string, string>;
  /** The parsed JSON body. */
  body: unknown;
}

export interface Reply {
  status?: number;
  /** Sent as JSON; a text is sent as it is. */
  body?: unknown;
  headers?: Record<string, string>;
}

/** Answers a call by its "METHOD /path"; a call without an answer stays open until it is aborted. */
export type Routes = Record<string, (call: Call) => Reply | Promise<Reply>>;

/** The first test of a file may wait so long for its code that calls nobody answers would time out, and fail it. */
const isRealTime = () => !Object.hasOwn(setTimeout, 'clock');
const USUAL_TIMEOUT_MS = 15_000;

export function fakeBackend(routes: Routes) {
  const calls: Call[] = [];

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
    const answer = routes[`${method} ${path}`]?.(call) ?? new Promise<never>(() => {});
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

/** An access token that ends in `seconds`; `name` tells it from others. */
export function accessToken(seconds = 3600, name = ''): string {
  const payload = { sub: name, exp: Math.floor(Date.now() / 1000) + seconds };
  return `head.${Buffer.from(JSON.stringify(payload)).toString('base64url')}.signature`;
}

/** An answer given when the test says so. */
export function later<T>() {
  let give!: (value: T) => void;
  const promise = new Promise<T>((resolve) => {
    give = resolve;
  });
  return { promise, give };
}
