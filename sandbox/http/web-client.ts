// Serves the web client out of its build folder, from the same origin as the API.
import type { FastifyReply, FastifyRequest } from 'fastify';
import { createFiles } from './files';

// The bundler puts a hash of the content into these file names, so the files never change.
const HASHED = /[.-][0-9a-f]{32}\./;

const HINT = `<!doctype html><meta charset="utf-8"><title>Tavrio</title>
<p>The web client is not built yet: run <code>npm start</code>, or <code>npm run build:web</code> and reload.`;

export function createWebClient(folder: string) {
  const files = createFiles(folder, (path) =>
    HASHED.test(path) ? 'public, max-age=31536000, immutable' : 'no-cache',
  );
  return {
    /** Sends the file at a path; false if there is none. */
    async file(path: string, request: FastifyRequest, reply: FastifyReply): Promise<boolean> {
      const file = await files.load(path);
      if (file) await files.send(file, request, reply);
      return file !== null;
    },
    /**
     * Answers a page load with the file at its path, else with the web client, which reads the path itself.
     */
    async page(path: string, request: FastifyRequest, reply: FastifyReply) {
      const file = (await files.load(path)) ?? (await files.load('/index.html'));
      if (file) return files.send(file, request, reply);
      return reply.code(503).type('text/html; charset=utf-8').send(HINT);
    },
  };
}

export const isRead = ({ method }: FastifyRequest): boolean => method === 'GET' || method === 'HEAD';

/** True if a browser loads a page, false if the client calls the API. "/" is always a page. */
export function isPageLoad(request: FastifyRequest): boolean {
  if (!isRead(request) || request.headers.upgrade) return false;
  if (/^\/(?:\?|$)/.test(request.url)) return true;
  if (request.headers.authorization) return false;
  const mode = request.headers['sec-fetch-mode'];
  if (mode) return mode === 'navigate';
  return String(request.headers.accept ?? '').includes('text/html');
}
