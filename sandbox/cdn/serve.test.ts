/** @jest-environment node */
import { COSMETIC_THUMBNAILS } from '@/shared/cosmetic-thumbnails';
import { STORE_RIDE_ICON_MAP } from '@/shared/ride-art';
import type { AssetManifest } from '@/shared/wire/asset';
import { createSandbox, type Sandbox } from '../server';
import { signedIn } from '../test-client';
import { httpFetch } from '../test-fetch';

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await createSandbox();
});
afterAll(() => sandbox.close());

const get = (path: string, headers = {}) =>
  httpFetch(path.startsWith('/') ? sandbox.url + path : path, { headers });
const load = async (address: string) => {
  const response = await get(address);
  return { status: response.status, body: Buffer.from(await response.arrayBuffer()) };
};

test('serves every listed asset, encrypted exactly if the catalogue says so', async () => {
  const answer = await get('/assets/manifest?v=2');
  const { assets, cosmetics } = (await answer.json()) as AssetManifest;
  const faults: string[] = [];
  for (const { id, url, posterUrl, encrypted } of Object.values(assets)) {
    const { status, body } = await load(url);
    const isContainer = body.toString('latin1', 0, 4) === 'TORV';
    if (status !== 200 || body.length <= 512 || isContainer !== encrypted) faults.push(id);
    if (posterUrl && (await load(posterUrl)).status !== 200) faults.push(`${id}: poster`);
  }
  expect(Object.keys(assets).length).toBeGreaterThan(100);
  expect(faults).toEqual([]);
  expect(Object.values(cosmetics).filter(({ assetId }) => !assets[assetId])).toEqual([]);

  const etag = answer.headers.get('etag') ?? '';
  expect((await get('/assets/manifest?v=2', { 'if-none-match': etag })).status).toBe(304);
  // Two minutes, because the test loads hundreds of files.
}, 120_000);

test('serves plain files below "v2/", too, and uses a still picture as its own poster', async () => {
  const [plain, versioned, poster] = await Promise.all(
    [
      '/cdn/currency/gold_coin_1.webp',
      '/cdn/v2/currency/gold_coin_1.webp',
      '/cdn/currency/gold_coin_1.poster.png',
    ].map(load),
  );
  expect(versioned?.body).toEqual(plain?.body);
  expect(poster?.body).toEqual(plain?.body);
  expect((await load('/cdn/v2/currency/none.webp')).status).toBe(404);
});

test('has a still picture for every frame and ride that the client knows', async () => {
  const thumbnails = Object.values(COSMETIC_THUMBNAILS).filter((path) => !path?.startsWith('themes/'));
  const icons = Object.values(STORE_RIDE_ICON_MAP).filter((path) => !path?.startsWith('rides/animations/'));
  const paths = new Set([...thumbnails.map((path) => `thumbs/${path}`), ...icons]);
  const answers = await Promise.all(
    [...paths].map(async (path) => ({ path, ...(await load(`/cdn/v2/${path}.webp`)) })),
  );
  // Every WebP picture begins with "RIFF".
  expect(
    answers.filter(({ body }) => body.toString('latin1', 0, 4) !== 'RIFF').map(({ path }) => path),
  ).toEqual([]);
});

test('returns the key of encrypted files only to signed-in users', async () => {
  expect((await load('/assets/key')).status).toBe(401);
  const asha = await signedIn(sandbox, 'asha');
  expect((await asha.call('GET', '/assets/key')).body).toEqual({
    kid: expect.any(String),
    key: expect.any(String),
  });
});
