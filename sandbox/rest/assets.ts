// The catalogue of the asset CDN and the key of its encrypted files.
import { createHash } from 'node:crypto';
import { existsSync, readFileSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { CDN_FOLDER } from '../cdn/pictures';
import { toWire } from '../http/addresses';
import { refuse } from '../http/refusal';
import { get, open } from '../http/route';

interface Manifest {
  assets: Record<string, unknown>;
  cosmetics: Record<string, unknown>;
  aliases: Record<string, string>;
}

const MANIFEST_FILE = join(CDN_FOLDER, 'manifest.json');
const KEY_FILE = join(CDN_FOLDER, 'key.json');
const NOTHING: Manifest = { assets: {}, cosmetics: {}, aliases: {} };

let read: { at: number; manifest: Manifest } | undefined;

/** The list that was drawn up with the files; read again when it changed. */
export function manifest(): Manifest {
  if (!existsSync(MANIFEST_FILE)) return NOTHING;
  const at = statSync(MANIFEST_FILE).mtimeMs;
  if (read?.at !== at) read = { at, manifest: JSON.parse(readFileSync(MANIFEST_FILE, 'utf8')) as Manifest };
  return read.manifest;
}

export const routes = [
  open.get('/assets/manifest', ({ origin, headers, reply }) => {
    const body = toWire(manifest(), origin);
    const etag = `"${createHash('sha256').update(body).digest('base64url').slice(0, 24)}"`;
    reply.header('etag', etag).header('cache-control', 'no-cache');
    if (headers['if-none-match'] === etag) return reply.code(304).send();
    return reply.type('application/json; charset=utf-8').send(body);
  }),

  get('/assets/key', () => {
    if (!existsSync(KEY_FILE)) throw refuse(404, 'NOT_FOUND', 'No file here is encrypted.');
    return JSON.parse(readFileSync(KEY_FILE, 'utf8')) as { kid: number | string; key: string };
  }),
];
