/*
 * Runs the key store against a fake server, a fake player and an in-memory secure store. Each call
 * of `start` loads a new copy of the module, which stands for a new start of the app, while
 * `mockKept` and `installed` live outside it and last for the whole test. A test sets up the
 * server and the stored entries before `start`, because loading the module already reads the store
 * and then, with a session, requests a missing key.
 */
import { fakeBackend, later } from '@/scripts/jest/backend';
import { settle } from '@/scripts/jest/waiting';

const KEY = 'GET /assets/key';

/** The secure store, and when it can be read. */
const mockKept = new Map<string, string>();
let mockReadable: Promise<unknown> = Promise.resolve();

jest.mock('@/lib/platform/secure-store', () => ({
  secureStore: {
    get: async (key: string) => {
      // The value is taken before the wait, so a delayed read returns what was stored when it
      // began.
      const value = mockKept.get(key) ?? null;
      await mockReadable;
      return value;
    },
    set: async (key: string, value: string) => void mockKept.set(key, value),
  },
}));

const installed: [string, string][] = [];

function start(token: string | null = 'token'): typeof import('./key-store') {
  let loaded!: typeof import('./key-store');
  jest.isolateModules(() => {
    const player = { setDecryptionKey: (kid: string, key: string) => installed.push([kid, key]) };
    // With the other native modules absent, each push to the players adds exactly one entry.
    jest.doMock('@/modules/tavrio-torv', () => ({ TavrioTorv: player, getNativeModule: () => null }));
    // Required inside the isolated registry, because a session connected outside it would not be
    // the copy that key-store imports.
    require('@/lib/session').connectSession({ accessToken: () => token });
    loaded = require('./key-store');
  });
  return loaded;
}

beforeEach(() => {
  mockKept.clear();
  installed.length = 0;
  mockReadable = Promise.resolve();
});

test('passes a fetched key to the players, also after the next start', async () => {
  const backend = fakeBackend({ [KEY]: () => ({ body: { kid: 'k1', key: 'secret' } }) });
  const keys = start();
  const answers = await Promise.all([keys.fetchAssetKey(), keys.fetchAssetKey()]);
  expect(answers).toEqual([true, true]);
  expect(backend.calls).toHaveLength(1);
  expect(backend.calls[0]?.headers).toEqual({ Authorization: 'Bearer token' });
  expect(installed).toEqual([['k1', 'secret']]);

  const next = start();
  await next.hydrateKeysFromSecureStore();
  expect(installed).toHaveLength(2);
  expect([next.getActiveKid(), next.getAssetKey()]).toEqual(['k1', 'secret']);
});

test('keeps both a fetched key and an older one that is read from the phone later', async () => {
  mockKept.set('assets.active_kid.v1', 'old').set('assets.encryption_keys.v1', '{"old":"stale"}');
  fakeBackend({ [KEY]: () => ({ body: { kid: 'new', key: 'fresh' } }) });
  const reading = later();
  mockReadable = reading.promise;
  const keys = start();
  const fetched = keys.fetchAssetKey();
  // Lets the response arrive while the read still hangs. If `requestKey` didn't wait for the
  // hydration, the late read would then replace the new key and make `old` the active one.
  await settle();
  reading.give(undefined);
  await fetched;
  expect(installed.at(-1)).toEqual(['new', 'fresh']);
  expect([keys.getActiveKid(), keys.getAssetKey('new'), keys.getAssetKey('old')]).toEqual([
    'new',
    'fresh',
    'stale',
  ]);
});

// The 401 carries a complete key, so only the check of the status rejects it.
test.each([
  ['half a record', { body: { kid: 'k1' } }],
  ['a refusal', { status: 401, body: { kid: 'k1', key: 'secret' } }],
  ['no JSON', { body: '<html>' }],
])('installs no key if the response is %s', async (_, answer) => {
  fakeBackend({ [KEY]: () => answer });
  await expect(start().fetchAssetKey()).resolves.toBe(false);
  expect([installed.length, mockKept.size]).toEqual([0, 0]);
});

test('requests a missing key, but only for signed-in users', async () => {
  const backend = fakeBackend({ [KEY]: () => ({ status: 500 }) });
  expect(start(null).getAssetKey()).toBe('');
  expect(backend.calls).toHaveLength(0);
  // Every object inherits `toString`, so a lookup without `Object.hasOwn` would find a function
  // and request nothing.
  expect(start().getAssetKey('toString')).toBe('');
  expect(backend.calls).toHaveLength(1);
});

test('replaces a corrupt store when the next key arrives', async () => {
  // Parsing this throws, the hydration swallows the error, and `keys` stays empty until the
  // fetched key is added.
  mockKept.set('assets.encryption_keys.v1', '{');
  fakeBackend({ [KEY]: () => ({ body: { kid: 'k1', key: 'secret' } }) });
  await expect(start().fetchAssetKey()).resolves.toBe(true);
  expect(mockKept.get('assets.encryption_keys.v1')).toBe('{"k1":"secret"}');
});
