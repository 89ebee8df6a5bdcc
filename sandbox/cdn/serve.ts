// The asset CDN: files by path, each plain one also below "v2/", and the pictures that come with every account.
import { join } from 'node:path';
import type { FastifyInstance } from 'fastify';
import { createFiles } from '../http/files';
import { refuse } from '../http/refusal';
import { CDN_FOLDER } from './pictures';

const DEFAULT_AVATARS = join(__dirname, '../../assets/avatars/defaults');

export function registerCdn(app: FastifyInstance) {
  const assets = createFiles(CDN_FOLDER, () => 'public, max-age=3600');
  app.get<{ Params: { '*': string } }>('/cdn/*', async (request, reply) => {
    const path = request.params['*'];
    const file = (await assets.load(path)) ?? (await assets.load(path.replace(/^v2\//, '')));
    if (!file) throw refuse(404, 'NOT_FOUND', 'No such file.');
    return assets.send(file, request, reply);
  });

  const avatars = createFiles(DEFAULT_AVATARS, () => 'public, max-age=86400');
  app.get<{ Params: { file: string } }>('/m/public/media/defaults/:file', async (request, reply) => {
    const file = await avatars.load(request.params.file);
    if (!file) throw refuse(404, 'NOT_FOUND', 'No such picture.');
    return avatars.send(file, request, reply);
  });
}
