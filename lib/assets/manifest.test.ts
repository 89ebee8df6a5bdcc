/*
 * Checks how the catalogue travels from the server's response to the phone's storage and back, and
 * how references are turned into asset records. `start` loads a new copy of the module but gives
 * it the same `mmkv` as the test, so one copy finds what an earlier one stored. The second group
 * shares a single copy and passes its own catalogue wherever one is needed, so it depends neither
 * on storage nor on the server.
 */
import * as mmkv from '@/lib/mmkv';
import { fakeBackend } from '@/scripts/jest/backend';
import type { AssetRecord } from '@/shared/wire/asset';

const MANIFEST = 'GET /assets/manifest?v=2';

/**
 * A complete, valid record. `more` is spread last and so overrides any field, but the address ends
 * in .webp unless the caller replaces it too.
 */
const record = (id: string, more: Partial<AssetRecord> = {}): AssetRecord => ({
  id,
  format: 'webp',
  url: `https://cdn/${id}.webp`,
  posterUrl: null,
  width: 10,
  height: 10,
  animated: false,
  durationMs: null,
  loops: false,
  encrypted: false,
  ...more,
});

/**
 * Lists the given ids, while cosmetics and aliases stay the same. `old_crown` leads through
 * `crown` to `frames/crown`, which has a record only if the caller lists that id.
 */
const catalogue = (...ids: string[]) => ({
  assets: Object.fromEntries(ids.map((id) => [id, record(id)])),
  cosmetics: { crown: { slot: 'frame', assetId: 'frames/crown' }, bare: { slot: 'bubble', assetId: '' } },
  aliases: { old_crown: 'crown' },
});

/** Loads the module as at a new start, with the stored catalogue. */
function start(): typeof import('./manifest') {
  let loaded!: typeof import('./manifest');
  jest.isolateModules(() => {
    // An isolated module would otherwise load its own copy of `mmkv`, and nothing the test clears
    // or keeps there would be certain to reach it.
    jest.doMock('@/lib/mmkv', () => mmkv);
    loaded = require('./manifest');
  });
  return loaded;
}

beforeEach(() => mmkv.storage.clearAll());

describe('the catalogue', () => {
  test('is updated with its ETag, and stays the same after a 304', async () => {
    const backend = fakeBackend({
      [MANIFEST]: ({ headers }) =>
        headers['If-None-Match'] ? { status: 304 } : { body: catalogue('a/b'), headers: { etag: '"1"' } },
    });
    const first = start();
    // Both calls are made before the first response, so they share the pending promise and with it
    // one request and one result.
    const [one, two] = await Promise.all([first.refreshAssetManifest(), first.refreshAssetManifest()]);
    expect(backend.calls).toHaveLength(1);
    expect(backend.calls[0]?.headers).toEqual({ 'x-asset-version': 'v2' });
    expect(one).toBe(two);

    const next = start();
    // Nothing has been requested by this copy yet: the record comes from storage, which the store
    // reads when it is created.
    expect(next.getAsset('a/b')).toEqual(record('a/b'));
    await next.refreshAssetManifest();
    expect(backend.calls[1]?.headers['If-None-Match']).toBe('"1"');
    expect(next.getAsset('a/b')).toEqual(record('a/b'));
  });

  // The refusal has a valid catalogue as its body, so only its status keeps `new` out. The page
  // fails in `JSON.parse`, and the last two parse well but have no map of assets.
  test.each([
    ['a refusal', { status: 500, body: catalogue('new') }],
    ['a page instead of JSON', { body: '<html>' }],
    ['a list', { body: [] }],
    ['an answer without assets', { body: { error: 'busy' } }],
  ])('survives %s', async (_, answer) => {
    // The fake server reads this variable at each request, so assigning to it changes the next
    // response.
    let reply: object = { body: catalogue('a/b'), headers: { etag: '"1"' } };
    fakeBackend({ [MANIFEST]: () => reply });
    const module = start();
    const held = await module.refreshAssetManifest();
    reply = answer;
    // `toBe` demands the very same object, which shows that the state wasn't even replaced by an
    // equal one. The new start below then checks the stored text.
    await expect(module.refreshAssetManifest()).resolves.toBe(held);
    expect(start().getAsset('a/b')).not.toBeNull();
  });

  test('is stored even if it has no cosmetics', async () => {
    // `readStored` refuses a catalogue whose cosmetics are not a map. If null were stored as it
    // came, the whole catalogue would be lost at the next start.
    fakeBackend({ [MANIFEST]: () => ({ body: { ...catalogue('a/b'), cosmetics: null } }) });
    await start().refreshAssetManifest();
    expect(start().getAsset('a/b')).not.toBeNull();
  });

  test('gives up on a stalled connection, so that the next refresh can succeed', async () => {
    jest.useFakeTimers();
    fakeBackend({});
    const module = start();
    const stalled = module.refreshAssetManifest();
    // This must reach the module's `TIMEOUT_MS`. If that limit is raised, raise this number too,
    // or the stalled request is still pending when it is awaited.
    await jest.advanceTimersByTimeAsync(60_000);
    await expect(stalled).resolves.toBeNull();
    jest.useRealTimers();
    fakeBackend({ [MANIFEST]: () => ({ body: { assets: { x: record('x') } } }) });
    // Sends a new request only because the stalled one has cleared `refresh` on its way out.
    await module.refreshAssetManifest();
    // Missing maps count as empty.
    expect(module.resolveAssetRef('x')?.id).toBe('x');
    expect(module.resolveCosmetic('crown')).toBeNull();
  });

  test('forgets its ETag after a response without one', async () => {
    // One answer for each refresh. After the second, the stored ETag would still describe
    // catalogue `a` while `b` is held, and a 304 to it would wrongly confirm `b`.
    const answers = [
      { body: catalogue('a'), headers: { etag: '"1"' } },
      { body: catalogue('b') },
      { status: 304 },
    ];
    const backend = fakeBackend({ [MANIFEST]: () => answers.shift() as object });
    const module = start();
    await module.refreshAssetManifest();
    await module.refreshAssetManifest();
    await module.refreshAssetManifest();
    expect(backend.calls[2]?.headers).not.toHaveProperty('If-None-Match');
  });

  test('drops invalid records', async () => {
    // `bad` fails because its address is a number, and `none` because it is no record at all. The
    // valid neighbour must survive both.
    const assets = { good: record('good'), bad: { ...record('bad'), url: 7 }, none: 'text' };
    fakeBackend({ [MANIFEST]: () => ({ body: { ...catalogue(), assets } }) });
    const catalogued = start();
    await catalogued.refreshAssetManifest();
    expect(catalogued.listAssets('').map(({ id }) => id)).toEqual(['good']);
    expect(catalogued.resolveAssetRef('bad')).toBeNull();
  });

  test('lists assets in natural order', () => {
    // Compared as plain text, `lv100` would come first and `lv3` last. The collator compares the
    // digits as numbers: 3, 20, 100. `other/lv1` lacks the prefix and drops out.
    const ids = ['levels/lv100', 'levels/lv20', 'other/lv1', 'levels/lv3'];
    const names = start()
      .listAssets('levels/', catalogue(...ids))
      .map(({ id }) => id);
    expect(names).toEqual(['levels/lv3', 'levels/lv20', 'levels/lv100']);
  });
});

describe('a reference', () => {
  // Runs while Jest collects the tests, before any `beforeEach`. This copy therefore must not be
  // used for anything that relies on cleared storage.
  const { resolveAssetRef, isPlainAsset, isEncryptedAsset, normalizeResolvedAsset } = start();
  const cdn = 'http://10.0.2.2:8787/cdn';
  const manifest = catalogue(
    'frames/crown',
    'gifts/icons/rose',
    'currency/gold_coin_2',
    'levels/up.png',
    'frames/avatar_animated_svga/frame_ruby_gold_wreath',
  );

  // The extension may be missing on either side: `/frames/crown.png?v=2` finds `frames/crown`, and
  // `levels/up` finds `levels/up.png`. The last row shows that the host doesn't matter as long as
  // the path is listed.
  test.each([
    ['frames/crown', 'frames/crown'],
    ['/frames/crown.png?v=2', 'frames/crown'],
    ['tavrio_new_assets/frames/crown', 'frames/crown'],
    ['crown', 'frames/crown'],
    ['old_crown', 'frames/crown'],
    ['levels/up', 'levels/up.png'],
    ['emojis/lucky/coin_tails', 'currency/gold_coin_2'],
    ['zefa_frame_ruby_gold_wreath', 'frames/avatar_animated_svga/frame_ruby_gold_wreath'],
    [`${cdn}/v2/gifts/icons/rose.webp?v=1#x`, 'gifts/icons/rose'],
    ['https://elsewhere.example/gifts/icons/rose.webp', 'gifts/icons/rose'],
  ])('%s names a listed asset', (reference, id) => {
    expect(resolveAssetRef(reference, manifest)?.id).toBe(id);
  });

  // `constructor` is here because every object inherits that name, so a plain lookup in one of the
  // maps would find a function.
  test.each([null, '', 'none', 'unknown', 'custom:unknown', 'constructor', 'bare'])(
    '%p names nothing',
    (reference) => {
      expect(resolveAssetRef(reference, manifest)).toBeNull();
    },
  );

  test.each([
    ['rocket/svga/rocket_banner_level1', 'svga', `${cdn}/v2/rocket/svga/rocket_banner_level1.svga`, null],
    [
      'levels/level_up/lv10',
      'webp',
      `${cdn}/v2/levels/level_up/lv10.webp`,
      `${cdn}/v2/levels/level_up/lv10.poster.png`,
    ],
    [
      'rocket/animations/r1_launch',
      'vap',
      `${cdn}/v2/rocket/animations/r1_launch.mp4`,
      `${cdn}/v2/rocket/animations/r1_launch.poster.webp`,
    ],
    ['thumbs/rides/a', 'webp', `${cdn}/thumbs/rides/a.webp`, null],
    ['CP/link', 'pag', `${cdn}/v2/cp_couple/on_mic_seat/cp_seat_link_hearts_heartbeat_animated_4.pag`, null],
    [
      'v2/cp_couple/rings/r.png',
      'webp',
      `${cdn}/v2/cp_couple/rings/r.webp`,
      `${cdn}/v2/cp_couple/rings/r.poster.png`,
    ],
    ['data:image/png;base64,AA/v2/AA', 'webp', 'data:image/png;base64,AA/v2/AA', null],
  ])('%s that is not listed gets a record of its own', (reference, format, url, posterUrl) => {
    const asset = resolveAssetRef(reference, manifest);
    expect(asset).toMatchObject({ format, url, posterUrl });
    // Compares with the CDN's whole prefix, because the embedded picture also contains `/v2/` in
    // its data but is not encrypted.
    expect(isEncryptedAsset(asset!)).toBe(url.includes(`${cdn}/v2/`));
  });

  test('to a ride gives a looping video with an alpha channel', () => {
    expect(resolveAssetRef('rides/animations/car', manifest)).toMatchObject({
      format: 'vap',
      loops: true,
      encrypted: true,
      vap: { videoWidth: 480, videoHeight: 240, fps: 30, alphaFrame: [240, 0, 240, 240] },
    });
    // A size of 0 counts as unknown, so `asRide` falls back to 536 by 1280. The video holds colour
    // and alpha side by side, hence 2 × 536 = 1072.
    const listed = record('rides/animations/car', { format: 'video', width: 0, height: 0 });
    expect(normalizeResolvedAsset(listed)).toMatchObject({
      width: 536,
      height: 1280,
      vap: { videoWidth: 1072 },
    });
  });

  test('to a ring keeps the format in which it was published', () => {
    // Both records claim the format `webp`, so the `svga` of the second can only come from its
    // address.
    const formatOf = (file: string) =>
      normalizeResolvedAsset(record(`cp_couple/rings_animated/${file}`, { url: `${cdn}/v2/${file}` })).format;
    expect(['vow.webp', 'vow.svga'].map(formatOf)).toEqual(['webp', 'svga']);
  });

  // The first folder alone doesn't decide: `emojis/basic` is plain and `emojis/dice` is not. A
  // poster is treated like its neighbours, so the one in `gifts/animations` is encrypted and the
  // one in `gifts/icons` is plain.
  test.each([
    ['banners/x', true],
    ['gifts/animations/x', false],
    ['emojis/basic/x', true],
    ['emojis/dice/x', false],
    [`${cdn}/v2/frames/level_frames_svga/x.svga`, true],
    ['gifts/animations/x.poster.webp', false],
    ['gifts/icons/x.poster.png', true],
    ['frames/avatar_animated_svga/frame_pink_crystal_royal', true],
  ])('%s is plain: %p', (reference, plain) => {
    expect(isPlainAsset(reference)).toBe(plain);
  });
});
