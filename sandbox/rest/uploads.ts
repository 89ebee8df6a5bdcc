import { refuse } from '../http/refusal';
import { open } from '../http/route';
import { uploads } from '../world/uploads';

export const routes = [
  open.get('/m/uploads/:name', ({ world, params, reply }) => {
    const upload = uploads(world).get(params.name);
    if (!upload) throw refuse(404, 'NOT_FOUND', 'This file no longer exists.');
    return reply
      .type(upload.type)
      .header('cache-control', upload.isFleeting ? 'no-store' : 'public, max-age=31536000, immutable')
      .send(upload.data);
  }),
];
