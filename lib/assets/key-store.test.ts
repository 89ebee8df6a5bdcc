import { fakeBackend, later } from '@/scripts/jest/backend';
import { settle } from '@/scripts/jest/waiting';

const KEY = 'GET /assets/key';

/** What the phone keeps, and when it can be read. */
const mockKept = new Map<string, string>();
let mockReadable: Promise<unknown> = Promise.resolve();

jest.mock('@/lib/platform/secure-store', () => ({
  secureStore: {
    get: async (key: string) => {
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
    jest.doMock('@/modules/tavrio-torv', () => ({ TavrioTorv: player, getNativeModule: () => null }));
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

test('a fetched key reaches the players, now and at the next start', async () => {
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

test('a key read late from the phone neither replaces nor loses the one that was fetched', async () => {
  mockKept.set('assets.active_kid.v1', 'old').set('assets.encryption_keys.v1', '{"old":"stale"}');
  fakeBackend({ [KEY]: () => ({ body: { kid: 'new', key: 'fresh' } }) });
  const reading = later();
  mockReadable = reading.promise;
  const keys = start();
  const fetched = keys.fetchAssetKey();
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

test.each([
  ['half a record', { body: { kid: 'k1' } }],
  ['a refusal', { status: 401, body: { kid: 'k1', key: 'secret' } }],
  ['no JSON', { body: '<html>' }],
])('%s installs nothing', async (_, answer) => {
  fakeBackend({ [KEY]: () => answer });
  await expect(start().fetchAssetKey()).resolves.toBe(false);
  expect([installed.length, mockKept.size]).toEqual([0, 0]);
});

test('a missing key is asked for, by signed-in users only', async () => {
  const backend = fakeBackend({ [KEY]: () => ({ status: 500 }) });
  expect(start(null).getAssetKey()).toBe('');
  expect(backend.calls).toHaveLength(0);
  expect(start().getAssetKey('toString')).toBe('');
  expect(backend.calls).toHaveLength(1);
});

test('a corrupt store is forgotten with the next key', async () => {
  mockKept.set('assets.encryption_keys.v1', '{');
  fakeBackend({ [KEY]: () => ({ body: { kid: 'k1', key: 'secret' } }) });
  await expect(start().fetchAssetKey()).resolves.toBe(true);
  expect(mockKept.get('assets.encryption_keys.v1')).toBe('{"k1":"secret"}');
});
