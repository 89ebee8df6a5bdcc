const KEY = 'tavrio_persistent_device_id';

interface Phone {
  stored?: string;
  secured?: string;
  androidId?: () => string;
}

/** Loads the module as at a new start, with these contents of the phone. */
function start({ stored, secured, androidId = () => '' }: Phone) {
  jest.resetModules();
  jest.doMock('./platform/app-info', () => ({ getAndroidId: androidId }));
  const { storage } = require('./mmkv') as typeof import('./mmkv');
  const { secureStore } = require('./platform/secure-store') as typeof import('./platform/secure-store');
  if (stored !== undefined) storage.set(KEY, stored);
  if (secured !== undefined) void secureStore.set(KEY, secured);
  const { getDeviceId } = require('./device-id') as typeof import('./device-id');
  return { getDeviceId, storage, secureStore };
}

const noAndroidId = () => {
  throw new Error('No Android id here');
};

test.each<[string, Phone, string | RegExp]>([
  ['the stored id, trimmed', { stored: ' abc ', secured: 'other' }, 'abc'],
  ['the secured id when the key-value store was cleared', { secured: 'abc', androidId: () => '77' }, 'abc'],
  ['the Android id', { stored: '  ', androidId: () => ' 77 ' }, 'android_77'],
  ['a new id where the Android id is blank', { androidId: () => '  ' }, /^dev_\d+_[a-f0-9]{32}$/],
  ['a new id where there is no Android id', { androidId: noAndroidId }, /^dev_\d+_[a-f0-9]{32}$/],
])('uses %s', (_, phone, expected) => {
  const { getDeviceId, storage, secureStore } = start(phone);
  const id = getDeviceId();
  expect(id).toEqual(typeof expected === 'string' ? expected : expect.stringMatching(expected));
  expect(getDeviceId()).toBe(id);
  // Saved in both stores, in case one is cleared. An id from the key-value store isn't copied to the other one.
  expect(storage.getString(KEY)?.trim()).toBe(id);
  if (phone.stored?.trim() !== id) expect(secureStore.getSync(KEY)).toBe(id);
});

test('returns an id even if neither store can be written', () => {
  const { getDeviceId, storage, secureStore } = start({});
  const full = () => {
    throw new Error('No space left');
  };
  jest.spyOn(storage, 'set').mockImplementation(full);
  jest.spyOn(secureStore, 'set').mockImplementation(async () => full());
  expect(getDeviceId()).toMatch(/^dev_/);
});
