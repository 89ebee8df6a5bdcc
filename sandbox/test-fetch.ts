// `fetch` over Node's HTTP client. The test preset replaces the global one by a phone's, which has no
// network. Feature tests that use a sandbox set `globalThis.fetch = httpFetch as typeof fetch`.
import { request } from 'node:http';

interface Init {
  method?: string;
  headers?: Record<string, string>;
  body?: string;
  signal?: AbortSignal | null;
}

export interface HttpAnswer {
  status: number;
  ok: boolean;
  headers: { get(name: string): string | null };
  text(): Promise<string>;
  json(): Promise<unknown>;
  arrayBuffer(): Promise<ArrayBuffer>;
}

export function httpFetch(address: string, init: Init = {}): Promise<HttpAnswer> {
  const { method = 'GET', headers = {}, body, signal } = init;
  // By itself, Node sends no length with a DELETE, and without one the server can't read the body.
  const length = body === undefined ? {} : { 'content-length': String(Buffer.byteLength(body)) };
  return new Promise((resolve, reject) => {
    const outgoing = request(
      address,
      { method, headers: { ...length, ...headers }, signal: signal ?? undefined, agent: false },
      (incoming) => {
        const parts: Buffer[] = [];
        incoming.on('data', (part: Buffer) => parts.push(part));
        incoming.on('error', reject);
        incoming.on('end', () => {
          const data = Buffer.concat(parts);
          const status = incoming.statusCode ?? 0;
          resolve({
            status,
            ok: status >= 200 && status < 300,
            headers: { get: (name) => incoming.headers[name.toLowerCase()]?.toString() ?? null },
            text: async () => data.toString(),
            json: async () => JSON.parse(data.toString()),
            arrayBuffer: async () => new Uint8Array(data).buffer,
          });
        });
      },
    );
    outgoing.on('error', reject);
    outgoing.end(body);
  });
}
