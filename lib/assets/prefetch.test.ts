/*
 * Drives the prefetching with fake timers and records what it requests: files in `downloads`,
 * which stay open until a test ends them, and pictures in `prefetchedPictures`. The catalogue is
 * written straight into the store. The mocks read the room, the network and the free space anew at
 * each call, so a test can change them halfway. The prefetch module is loaded once for all tests,
 * so work left in its queue would leak into the next test unless `afterEach` lets it run out.
 */
import { onlineManager } from '@tanstack/react-query';
import { manifest } from '@/sandbox/cdn/manifest';
import type { createFakeFolder } from '@/scripts/jest/fake-folder';
import type { AssetFormat, AssetRecord } from '@/shared/wire/asset';
import { connectActiveRoom } from './active-room';
import { CRITICAL_ASSETS } from './critical-assets';
import { useAssetStore } from './manifest';
import {
  prefetchEffectsOnWifi,
  prefetchGameAssets,
  prefetchGift,
  prefetchVisibleGiftTab,
  setWeakNetworkPause,
  startBackgroundPrefetch,
} from './prefetch';
import { TOP_20_GIFT_KEYS } from './top-gifts';

jest.mock('@/lib/platform/app-state', () => ({
  currentAppState: () => 'active',
  onAppStateChange: () => {},
}));
jest.mock('@/lib/platform/files', () => {
  const fake = jest.requireActual('@/scripts/jest/fake-folder').createFakeFolder();
  // `hasSpareSpace` looks at `storage` only when it is called, so a test can fill the phone while
  // downloads are running.
  return { ...fake, openFolder: () => fake.folder, hasSpareSpace: () => storage.hasSpareSpace };
});
const storage = { hasSpareSpace: true };
const network = { isUnmetered: false };
jest.mock('@/lib/platform/network', () => ({ getNetworkStatus: async () => network }));
const prefetchedPictures: string[] = [];
jest.mock('expo-image', () => ({
  Image: { prefetch: async (address: string) => prefetchedPictures.push(address) },
}));

/**
 * These are the very objects that the mocked module fills, which is why `beforeEach` empties them
 * in place instead of replacing them.
 */
const { files, downloads } = jest.requireMock<ReturnType<typeof createFakeFolder>>('@/lib/platform/files');

/**
 * Gives a pair for `Object.fromEntries`. Assets are encrypted unless stated otherwise, so by
 * default they are downloaded as files and not handed to `expo-image`.
 */
const record = (id: string, format: AssetFormat, encrypted = true): [string, AssetRecord] => [
  id,
  {
    id,
    format,
    url: `https://cdn/${id}`,
    posterUrl: null,
    width: 1,
    height: 1,
    animated: false,
    durationMs: null,
    loops: false,
    encrypted,
  },
];
const setCatalogue = (...records: [string, AssetRecord][]) =>
  useAssetStore.setState({
    manifest: { assets: Object.fromEntries(records), cosmetics: {}, aliases: {} },
  });

/**
 * Turns the name of a cached file back into a comparable id: everything before the first dot, with
 * underscores for slashes, as in `gifts_animations_a`.
 */
const requested = () => downloads.map(({ name }) => name.split('.')[0]);
const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);
let isRoomOpen = false;

/** Ends all downloads, including those that start meanwhile. */
async function endAll() {
  for (let i = 0; i < downloads.length; i++) await downloads[i]?.end(600);
}

beforeEach(() => {
  jest.useFakeTimers();
  // The server can't be reached, so the catalogue stays as the test has set it.
  globalThis.fetch = () => Promise.reject(new Error('offline'));
  connectActiveRoom({ isActive: () => isRoomOpen, isSpeakerMuted: () => false });
  isRoomOpen = false;
  network.isUnmetered = false;
  storage.hasSpareSpace = true;
  files.clear();
  downloads.length = 0;
  prefetchedPictures.length = 0;
});
// The order matters: an open room would hold the queue back, so it is closed first. Then the
// downloads end and the remaining timers run, all before the real clock returns.
afterEach(async () => {
  isRoomOpen = false;
  await endAll();
  await pass(60_000);
  jest.useRealTimers();
});

test('prefetches once, the most urgent first, and pauses without a good network and while a room is open', async () => {
  setCatalogue(
    record('rides/icons/x', 'svga'),
    record('rocket/animations/rocket_level1_launch', 'vap'),
    record('gifts/animations/gift_space_shuttle', 'vap'),
  );
  setWeakNetworkPause(true);
  startBackgroundPrefetch();
  startBackgroundPrefetch();
  await pass(10_000);
  expect(requested()).toEqual([]);

  // The connection goes before the other pause is lifted, so each of the two conditions is seen to
  // hold the queue back alone.
  onlineManager.setOnline(false);
  setWeakNetworkPause(false);
  await pass(10_000);
  expect(requested()).toEqual([]);

  onlineManager.setOnline(true);
  await pass(2000);
  expect(requested()).toContain('rocket_animations_rocket_level1_launch');
  expect(requested()).toHaveLength(3);

  isRoomOpen = true;
  // Ending the running downloads makes way for others, yet none may start while the room is open.
  // The count is taken afterwards and must not change.
  await endAll();
  const fetched = requested().length;
  await pass(10_000);
  expect(requested()).toHaveLength(fetched);
  isRoomOpen = false;
  await pass(2000);
  expect(requested().length).toBeGreaterThan(fetched);
});

test('prefetches whole collections only if the network costs nothing', async () => {
  setCatalogue(record('gifts/animations/a', 'vap'), record('gifts/icons/b', 'webp'));
  await prefetchEffectsOnWifi();
  expect(requested()).toEqual([]);
  network.isUnmetered = true;
  // Not awaited, because the download it starts stays open until `afterEach` ends it.
  prefetchEffectsOnWifi();
  await pass(0);
  expect(requested()).toEqual(['gifts_animations_a']);
});

test('stops prefetching whole collections when the phone is almost full', async () => {
  setCatalogue(record('gifts/animations/a', 'vap'), record('gifts/animations/b', 'vap'));
  network.isUnmetered = true;
  prefetchEffectsOnWifi();
  await pass(0);
  // The space runs out while `a` is still downloading. `a` may finish, but `b` must not start, so
  // one check at the beginning would not be enough.
  storage.hasSpareSpace = false;
  await endAll();
  await pass(2000);
  expect(requested()).toEqual(['gifts_animations_a']);
});

test('prefetches a gift in the way it will be shown', async () => {
  setCatalogue(
    record('gift/video', 'vap'),
    record('gift/secret', 'webp'),
    record('gift/open', 'webp', false),
  );
  // The three take different ways: the video and the encrypted picture are downloaded as files,
  // one after the other, while the open picture goes to `expo-image` at once.
  for (const id of ['video', 'secret', 'open']) prefetchGift(`gift/${id}`);
  prefetchGift('unknown');
  await pass(200);
  expect(requested()).toEqual(['gift_video']);
  expect(prefetchedPictures).toEqual(['https://cdn/gift/open']);
  await downloads[0]?.end(600);
  await pass(400);
  expect(requested()).toEqual(['gift_video', 'gift_secret']);
});

test('waits with a single timer, however much is to be prefetched after the room', async () => {
  setCatalogue(record('gift/secret', 'webp'));
  isRoomOpen = true;
  for (let i = 0; i < 100; i++) prefetchGift('gift/secret');
  await pass(4000);
  // Counts the pending fake timers. If each of the 100 calls waited for the room to close with its
  // own timer, they would pile up here.
  expect(jest.getTimerCount()).toBe(1);
});

test('prefetches the icons of the ten visible gifts in a tab', () => {
  setCatalogue();
  // Fifteen gifts are passed so that the limit has something to cut off: five must be left out.
  prefetchVisibleGiftTab(Array.from({ length: 15 }, (_, i) => ({ iconUrl: `icon ${i}` })));
  expect(prefetchedPictures).toHaveLength(10);
});

test('prefetches the pictures of a game', () => {
  // The game's pictures lie in two folders, `games/spy` and `spy`. `spy/c` is left out as a sound,
  // and `ludo/d` because it belongs to another game.
  setCatalogue(
    record('games/spy/a', 'webp', false),
    record('spy/b', 'png', false),
    record('spy/c', 'audio', false),
    record('ludo/d', 'webp', false),
  );
  prefetchGameAssets('who-is-the-spy');
  prefetchGameAssets('unknown');
  expect(prefetchedPictures).toEqual(['https://cdn/games/spy/a', 'https://cdn/spy/b']);
});

test('the sandbox has all assets that are always prefetched', () => {
  const { assets } = manifest();
  // Collects the missing ids instead of checking one by one, so that a failure names all of them.
  expect([...CRITICAL_ASSETS, ...TOP_20_GIFT_KEYS].filter((id) => !assets[id])).toEqual([]);
});
