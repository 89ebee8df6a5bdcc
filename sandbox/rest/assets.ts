// The catalogue of the asset CDN and the key of its encrypted files.
import { createHash } from 'node:crypto';
import { assetKey } from '../cdn/container';
import { manifest } from '../cdn/manifest';
import { toWire } from '../http/addresses';
import { get, open } from '../http/route';

/**
 * Serves the manifest of the assets, which clients can revalidate cheaply by its etag, and the key
 * on a route of its own.
 */
export { manifest };

export const routes = [
  open.get('/assets/manifest', ({ origin, headers, reply }) => {
    const body = toWire(manifest(), origin);
    // The tag is a hash of the finished body, addresses included, so another origin gets another
    // tag.
    const etag = `"${createHash('sha256').update(body).digest('base64url').slice(0, 24)}"`;
    reply.header('etag', etag).header('cache-control', 'no-cache');
    // With no-cache a client may keep its copy but must ask each time; a matching tag saves
    // sending the body.
    if (headers['if-none-match'] === etag) return reply.code(304).send();
    return reply.type('application/json; charset=utf-8').send(body);
  }),

  get('/assets/key', () => assetKey),
];
