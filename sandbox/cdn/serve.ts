// The asset CDN. Below "v2/" many files are encrypted, elsewhere none. It also serves the default avatars.
import { join } from 'node:path';
import type { FastifyInstance } from 'fastify';
import { createFiles, type LoadedFile } from '../http/files';
import { refuse } from '../http/refusal';
import { seal } from './container';
import { CDN_FOLDER } from './pictures';
import { isSealed } from './publishing';
import { thumbnailSource } from './thumbnails';

const DEFAULT_AVATARS = join(__dirname, '../../assets/avatars/defaults');

const sealed = new WeakMap<LoadedFile, LoadedFile>();

/** The encrypted copy of a file, as it is published below "v2/". */
function publish(file: LoadedFile): LoadedFile {
  const known = sealed.get(file);
  if (known) return known;
  const container = {
    path: `${file.path}.torv`,
    etag: file.etag.replace(/"$/, '-s"'),
    data: seal(file.data),
    smaller: {},
  };
  sealed.set(file, container);
  return container;
}

export function registerCdn(app: FastifyInstance) {
  const assets = createFiles(CDN_FOLDER, () => 'public, max-age=3600');

  /** Thumbnails and missing posters are served from the picture that they would show. */
  const find = async (path: string) =>
    (await assets.load(path)) ??
    (await assets.load(thumbnailSource(path) ?? path.replace(/\.poster\.(?:png|webp)$/, '.webp')));

  app.get<{ Params: { '*': string } }>('/cdn/*', async (request, reply) => {
    const [, version, path = ''] = /^(v2\/)?(.*)$/s.exec(request.params['*']) ?? [];
    const file = await find(path);
    if (!file) throw refuse(404, 'NOT_FOUND', 'No such file.');
    return assets.send(version && isSealed(path) ? publish(file) : file, request, reply);
  });

  const avatars = createFiles(DEFAULT_AVATARS, () => 'public, max-age=86400');
  app.get<{ Params: { file: string } }>('/m/public/media/defaults/:file', async (request, reply) => {
    const file = await avatars.load(request.params.file);
    if (!file) throw refuse(404, 'NOT_FOUND', 'No such picture.');
    return avatars.send(file, request, reply);
  });
}
