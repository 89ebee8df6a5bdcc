// Serves the files of a folder, with ETags, byte ranges and compression.
import { type Stats, statSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { extname, join, normalize, sep } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';
import type { FastifyReply, FastifyRequest } from 'fastify';

const TYPES: Record<string, string> = {
  '.css': 'text/css; charset=utf-8',
  '.gif': 'image/gif',
  '.html': 'text/html; charset=utf-8',
  '.ico': 'image/x-icon',
  '.jpeg': 'image/jpeg',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.m4a': 'audio/mp4',
  '.map': 'application/json; charset=utf-8',
  '.mp3': 'audio/mpeg',
  '.mp4': 'video/mp4',
  '.ogg': 'audio/ogg',
  '.otf': 'font/otf',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.ttf': 'font/ttf',
  '.wasm': 'application/wasm',
  '.wav': 'audio/wav',
  '.webm': 'video/webm',
  '.webp': 'image/webp',
  '.woff2': 'font/woff2',
};
const COMPRESSIBLE = new Set(['.css', '.html', '.js', '.json', '.map', '.otf', '.svg', '.ttf', '.wasm']);

const brotli = (data: Buffer, quality: number): Promise<Buffer> =>
  promisify(brotliCompress)(data, { params: { [constants.BROTLI_PARAM_QUALITY]: quality } });

const compress = {
  br: (data: Buffer): Promise<Buffer> => brotli(data, 5),
  gzip: (data: Buffer): Promise<Buffer> => promisify(gzip)(data),
};

export interface LoadedFile {
  path: string;
  etag: string;
  data: Buffer;
  /** The compressed data, by encoding. */
  smaller: Partial<Record<keyof typeof compress, Promise<Buffer>>>;
}

/** First and last byte of "bytes=first-last"; null for anything else and for what lies outside the file. */
function rangeOf(header: string | undefined, size: number): [number, number] | null {
  const [, first = '', last = ''] = /^bytes=(\d*)-(\d*)$/.exec(header ?? '') ?? [];
  if (first === '' && last === '') return null;
  const start = first === '' ? Math.max(0, size - Number(last)) : Number(first);
  const end = first === '' || last === '' ? size - 1 : Math.min(Number(last), size - 1);
  return start <= end ? [start, end] : null;
}

/** Sends the byte range in the request; false if there is none that fits the file. */
export function sendPart(
  data: Buffer,
  request: Pick<FastifyRequest, 'headers'>,
  reply: FastifyReply,
): boolean {
  reply.header('accept-ranges', 'bytes');
  const range = rangeOf(request.headers.range, data.length);
  if (!range) return false;
  const [start, end] = range;
  reply.code(206).header('content-range', `bytes ${start}-${end}/${data.length}`);
  reply.send(data.subarray(start, end + 1));
  return true;
}

/** Synchronous, because that takes microseconds, and waiting for another thread takes longer. */
function statsOf(file: string): Stats | null {
  try {
    return statSync(file, { throwIfNoEntry: false }) ?? null;
  } catch {
    return null;
  }
}

export function createFiles(folder: string, cacheControl: (path: string) => string) {
  const loaded = new Map<string, LoadedFile>();
  let squeezing: Promise<unknown> = Promise.resolve();

  /**
   * Compresses as well as a CDN would. This takes seconds, so the first requests get a quicker compression.
   */
  function squeeze(file: LoadedFile): void {
    squeezing = squeezing.then(async () => {
      const smallest = await brotli(file.data, 11);
      file.smaller.br = Promise.resolve(smallest);
    });
  }

  return {
    /** The file at a path below the folder, or null. */
    async load(path: string): Promise<LoadedFile | null> {
      const file = join(folder, normalize(path));
      if (!file.startsWith(folder + sep) || file.includes('\0')) return null;
      const info = statsOf(file);
      if (!info?.isFile()) return null;
      const etag = `"${info.size.toString(36)}-${Math.round(info.mtimeMs).toString(36)}"`;
      const known = loaded.get(file);
      if (known?.etag === etag) return known;
      const entry: LoadedFile = { path, etag, data: await readFile(file), smaller: {} };
      loaded.set(file, entry);
      return entry;
    },

    async send(file: LoadedFile, request: FastifyRequest, reply: FastifyReply) {
      const type = extname(file.path).toLowerCase();
      reply.header('etag', file.etag).header('cache-control', cacheControl(file.path));
      if (request.headers['if-none-match'] === file.etag) return reply.code(304).send();
      reply.type(TYPES[type] ?? 'application/octet-stream');
      if (sendPart(file.data, request, reply)) return reply;
      if (!COMPRESSIBLE.has(type) || file.data.length < 1024) return reply.send(file.data);
      reply.header('vary', 'accept-encoding');
      const accepted = String(request.headers['accept-encoding'] ?? '');
      const encoding = /\bbr\b/.test(accepted) ? 'br' : /\bgzip\b/.test(accepted) ? 'gzip' : null;
      if (!encoding) return reply.send(file.data);
      if (encoding === 'br' && !file.smaller.br && type === '.js') squeeze(file);
      file.smaller[encoding] ??= compress[encoding](file.data);
      return reply.header('content-encoding', encoding).send(await file.smaller[encoding]);
    },
  };
}
