// Uploads: pictures come as base64, clips with a PUT to a URL reserved for them.
import type { MomentVideoTicket } from '@/shared/wire/social';
import { sendPart } from '../http/files';
import { number, text } from '../http/input';
import { refuse } from '../http/refusal';
import { open, post } from '../http/route';
import { awaitUpload, keepAwaited, keepUpload, uploadNamed } from '../world/uploads';

/**
 * Takes pictures inline and clips in two steps, and serves stored files by name. For a clip, the
 * client first declares its type, size and length and receives a signed path. Its PUT to that path
 * passes name, signature and content type on to the world's upload store together with the bytes.
 */
const LONGEST_CLIP_MS = 60_000;
const MAX_CLIP_BYTES = 25 * 1024 * 1024;

export const routes = [
  post('/media/upload', ({ world, body }) => ({ url: keepUpload(world, body.image, ['image']) })),

  post('/moments/video/upload-url', ({ world, body }): MomentVideoTicket => {
    const type = text(body.contentType);
    if (!type.startsWith('video/')) throw refuse(400, 'INVALID_MEDIA', 'This file is no video.');
    // A size left out counts as 0 and passes, so the PUT hands the same limit on with the real
    // bytes. Exactly 26,214,400 bytes are still accepted.
    if ((number(body.sizeBytes) ?? 0) > MAX_CLIP_BYTES)
      throw refuse(413, 'TOO_LARGE', 'A video can be at most 25 MB.');
    if ((number(body.durationMs) ?? 0) > LONGEST_CLIP_MS)
      throw refuse(400, 'VIDEO_TOO_LONG', 'A video can be at most 60 seconds long.');
    const { path, signature } = awaitUpload(world, type);
    // The key is the path without its `/m/`, so `/m/uploads/a.mp4` gives `uploads/a.mp4`.
    return { uploadUrl: `${path}?signature=${signature}`, key: path.slice('/m/'.length), publicUrl: path };
  }),
  open.put('/m/uploads/:name', ({ world, params, query, headers, file }) => {
    const ticket = { name: params.name, signature: query.signature, type: headers['content-type'] };
    keepAwaited(world, ticket, file ?? Buffer.alloc(0), MAX_CLIP_BYTES);
    return {};
  }),

  open.get('/m/uploads/:name', ({ world, params, query, headers, reply }) => {
    // With a key in `staff`, moderators still see reported files that others no longer get.
    const upload = uploadNamed(world, params.name, query.staff);
    if (!upload) throw refuse(404, 'NOT_FOUND', 'This file no longer exists.');
    // Lasting files may be cached for a year as immutable, so the bytes behind a name must not
    // change.
    reply
      .type(upload.type)
      .header('cache-control', upload.isFleeting ? 'no-store' : 'public, max-age=31536000, immutable');
    return sendPart(upload.data, { headers }, reply) ? reply : reply.send(upload.data);
  }),
];
