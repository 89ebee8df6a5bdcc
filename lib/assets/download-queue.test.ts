/*
 * Drives download queues against a fake folder whose downloads end only when a test says so, which
 * makes the order of starts observable. Each test builds its own queue with `setUp`, enqueues
 * assets, ends downloads by name and compares the names started. Timers are faked, so that the
 * pauses between attempts and the time a file counts as missing pass at once. The app state is
 * mocked and switched by hand.
 */
import { createFakeFolder } from '@/scripts/jest/fake-folder';
import type { AssetRecord } from '@/shared/wire/asset';
import { AssetPriorityQueue, PRIORITY_FOREGROUND, PRIORITY_HIGH, PRIORITY_PREFETCH } from './download-queue';

// The listeners live inside the factory, as Jest runs it before the module's own variables exist.
// They are never removed, so `enter` reaches the queues of earlier tests too. New queues start
// unpaused, since the current state is always `active`.
jest.mock('@/lib/platform/app-state', () => {
  const listeners: ((state: string) => void)[] = [];
  return {
    currentAppState: () => 'active',
    onAppStateChange: (listener: (state: string) => void) => listeners.push(listener),
    enter: (state: string) => {
      for (const listener of listeners) listener(state);
    },
  };
});
const { enter } = jest.requireMock('@/lib/platform/app-state');

const asset = (id: string, more: Partial<AssetRecord> = {}): AssetRecord => ({
  id,
  format: 'vap',
  url: `https://cdn/${id}`,
  posterUrl: null,
  width: 1,
  height: 1,
  animated: false,
  durationMs: null,
  loops: false,
  encrypted: false,
  ...more,
});
const icon = (id: string) => asset(id, { format: 'webp', url: `https://cdn/icons/${id}.webp` });

function setUp() {
  const { folder, files, downloads } = createFakeFolder();
  const queue = new AssetPriorityQueue();
  // The id serves as the file name. Both lookups of the delegate use this one, so older versions
  // play no part here.
  const cached = ({ id }: AssetRecord) => (files.has(id) ? folder.uri(id) : null);
  queue.setCacheDelegate({
    fileNameFor: ({ id }) => id,
    getEffectsCacheDir: () => folder,
    getCachedAssetUri: cached,
    getCurrentAssetUri: cached,
    registerCachedAsset: () => {},
  });
  const started = () => downloads.map(({ name }) => name);
  // Further attempts repeat the name, so the latest one is ended. By default 600 bytes arrive,
  // more than the 512 that count as broken.
  const end = (name: string, content: number | Error = 600) =>
    downloads.findLast((download) => download.name === name)!.end(content);
  return { queue, started, end, files };
}

beforeEach(() => {
  jest.useFakeTimers();
  enter('active');
});
afterEach(() => jest.useRealTimers());

test('starts urgent downloads first, and gives them an extra slot', async () => {
  const { queue, started, end } = setUp();
  for (const id of ['a', 'b', 'c', 'd', 'e']) queue.enqueue(asset(id));
  queue.enqueue(asset('ahead of time'), PRIORITY_PREFETCH);
  expect(started()).toEqual(['a', 'b', 'c']);

  // All three slots are taken, but an item of high priority may be the fourth. After `a` ends,
  // three are still active, so `d` has to wait for `b` as well.
  queue.enqueue(asset('wanted now'), PRIORITY_HIGH);
  expect(started()).toEqual(['a', 'b', 'c', 'wanted now']);
  await end('a');
  expect(started()).toHaveLength(4);
  await end('b');
  expect(started().slice(4)).toEqual(['d']);
  for (const id of ['c', 'wanted now', 'd', 'e']) await end(id);
  expect(started().slice(5)).toEqual(['e', 'ahead of time']);
});

test('downloads small pictures in a lane of their own', () => {
  const { queue, started } = setUp();
  for (let i = 0; i < 4; i++) queue.enqueue(asset(`video ${i}`));
  for (let i = 0; i < 7; i++) queue.enqueue(icon(`icon ${i}`));
  expect(started()).toHaveLength(3 + 6);
  expect(started()).not.toContain('icon 6');
});

test('requests for one asset share one download', async () => {
  const { queue, started, end } = setUp();
  const requests = [queue.enqueue(asset('a')), queue.enqueue(asset('a'), PRIORITY_HIGH)];
  await end('a');
  await expect(Promise.all(requests)).resolves.toEqual(['file:///effects/a', 'file:///effects/a']);
  await queue.enqueue(asset('a'));
  expect(started()).toEqual(['a']);
});

test.each([
  ['a refused request', new Error('response has status: 503')],
  ['an answer too short to be a file', 512],
])('%s is tried three times, then given up without blocking the lane', async (_, outcome) => {
  const { queue, started, end } = setUp();
  const request = queue.enqueue(asset('a'));
  await end('a', outcome);
  await jest.advanceTimersByTimeAsync(999);
  expect(started()).toHaveLength(1);
  await jest.advanceTimersByTimeAsync(1);
  await end('a', outcome);
  await jest.advanceTimersByTimeAsync(2000);
  await end('a', outcome);
  await expect(request).resolves.toBeNull();
  expect(queue.isForegroundActive()).toBe(false);

  // Neither outcome marks the file as missing, so a new request starts a fourth download at once.
  queue.enqueue(asset('a'));
  expect(started()).toHaveLength(4);
});

test.each([
  ['for five minutes', 'response has status: 404', 5 * 60_000, PRIORITY_FOREGROUND],
  ['until the user retries a preview', 'https://cdn/a answered 404', 0, PRIORITY_HIGH],
])('does not request a missing file again %s', async (_, message, later, priority) => {
  const { queue, started, end } = setUp();
  const request = queue.enqueue(asset('a'));
  for (const pause of [1000, 2000, 0]) {
    await end('a', new Error(message));
    await jest.advanceTimersByTimeAsync(pause);
  }
  await expect(request).resolves.toBeNull();
  await expect(queue.enqueue(asset('a'))).resolves.toBeNull();
  expect(started()).toHaveLength(3);

  // The block is over at exactly five minutes, as it holds only while the clock is below the
  // limit. High priority ignores it, so the second row waits 0 ms.
  await jest.advanceTimersByTimeAsync(later);
  queue.enqueue(asset('a'), priority);
  expect(started()).toHaveLength(4);
});

test('starts no downloads in the background, and continues afterwards', async () => {
  const { queue, started, end, files } = setUp();
  queue.enqueue(asset('running'));
  enter('background');
  await end('running');
  queue.enqueue(asset('waiting'));
  expect(files.has('running')).toBe(true);
  // A cached file is returned even while paused, as the cache is looked up before anything is
  // queued.
  await expect(queue.enqueue(asset('running'))).resolves.toContain('running');
  expect(started()).toEqual(['running']);
  enter('active');
  expect(started()).toEqual(['running', 'waiting']);
});

test('downloads the assets of a closed screen last', async () => {
  const { queue, started, end } = setUp();
  for (const id of ['a', 'b', 'c']) queue.enqueue(asset(id));
  for (const id of ['shop 1', 'shop 2']) queue.enqueue(asset(id), PRIORITY_FOREGROUND, 'shop');
  queue.enqueue(asset('room'));
  // `room` was queued last with the same priority, 100. Closing the shop lowers its items to 10,
  // and the stable sort keeps them in their own order.
  queue.cancelScreen('shop');
  for (const id of ['a', 'b', 'c']) await end(id);
  expect(started().slice(3)).toEqual(['room', 'shop 1', 'shop 2']);
});

test('lets background work wait until no urgent download is left', async () => {
  const { queue, end } = setUp();
  queue.enqueue(asset('wanted'));
  queue.enqueue(asset('ahead of time'), PRIORITY_PREFETCH);
  const free = jest.fn();
  queue.waitWhileForegroundActive().then(free);
  await jest.advanceTimersByTimeAsync(1000);
  expect(free).not.toHaveBeenCalled();
  await end('wanted');
  // The wait polls every 200 ms, so one more interval is enough. The prefetch is still running,
  // but doesn't count.
  await jest.advanceTimersByTimeAsync(200);
  expect(free).toHaveBeenCalled();
});
