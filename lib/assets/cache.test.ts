import { bytes, type createFakeFolder } from '@/scripts/jest/fake-folder';
import { settle } from '@/scripts/jest/waiting';
import type { AssetRecord } from '@/shared/wire/asset';
import {
  ensureAsset,
  ensureEffect,
  fileNameFor,
  getCachedAssetUri,
  outdatedAssets,
  parsePriority,
  pruneEffects,
  registerCachedAsset,
  renewAsset,
} from './cache';

jest.mock('@/lib/platform/app-state', () => ({
  currentAppState: () => 'active',
  onAppStateChange: () => {},
}));
jest.mock('@/lib/platform/files', () => {
  const fake = jest.requireActual('@/scripts/jest/fake-folder').createFakeFolder();
  return { ...fake, openFolder: () => fake.folder };
});
const { files, downloads } = jest.requireMock<ReturnType<typeof createFakeFolder>>('@/lib/platform/files');

const asset = (id: string, version: string, more: Partial<AssetRecord> = {}): AssetRecord => ({
  id,
  format: 'svga',
  url: `https://cdn/${id}.svga?v=${version}`,
  posterUrl: null,
  width: 1,
  height: 1,
  animated: true,
  durationMs: null,
  loops: true,
  encrypted: false,
  ...more,
});

const uri = (name: string) => `file:///effects/${name}`;
const lastDownload = () => downloads.at(-1)!;

async function fetched(wanted: AssetRecord, content: number | Uint8Array = 600) {
  const request = ensureAsset(wanted);
  await settle();
  await lastDownload().end(content);
  return request;
}

/** Contains ten other assets, because a shorter manifest counts as broken. */
const manifestOf = (...assets: AssetRecord[]) => {
  const others = Array.from({ length: 10 }, (_, i) => asset(`other/${i}`, '1'));
  return {
    assets: Object.fromEntries([...others, ...assets].map((a) => [a.id, a])),
    cosmetics: {},
    aliases: {},
  };
};

test.each([
  [
    { id: 'gifts/animations/gift_space-shuttle', format: 'vap', url: 'x?v=3fa2' },
    'gifts_animations_gift_space_shuttle.3fa2.mp4',
  ],
  [{ id: 'a', format: 'audio', url: 'x?w=1&v=ABz' }, 'a.AB.audio'],
  [{ id: 'a', format: 'video', url: 'x?v=z1' }, 'a.nov.mp4'],
  [
    { id: `https://cdn/a.mp4?sign=${'b'.repeat(400)}7`, format: 'vap', url: '' },
    `${'b'.repeat(199)}7.nov.mp4`,
  ],
] as const)('the file of %p is %s', (record, name) => {
  expect(fileNameFor({ ...asset('', ''), ...record })).toBe(name);
});

test('uses an older version from the cache until the current one is downloaded', async () => {
  const [old, current] = [asset('frames/a', '1'), asset('frames/a', '2')];
  await expect(fetched(old)).resolves.toBe(uri('frames_a.1.svga'));
  const before = downloads.length;
  expect(getCachedAssetUri(current)).toBe(uri('frames_a.1.svga'));
  await expect(ensureAsset(current)).resolves.toBe(uri('frames_a.1.svga'));
  expect(downloads).toHaveLength(before);

  const manifest = manifestOf(current);
  pruneEffects(manifest);
  expect(files.has('frames_a.1.svga')).toBe(true);
  expect(outdatedAssets(manifest)).toEqual([current]);
  const renewal = renewAsset(current);
  await lastDownload().end(700);
  await expect(renewal).resolves.toBe(uri('frames_a.2.svga'));
  expect(getCachedAssetUri(current)).toBe(uri('frames_a.2.svga'));
  // The phone has stored a WebP recording of the animation beside each version.
  for (const recording of ['frames_a.1.svga.webp', 'frames_a.2.svga.webp']) {
    files.set(recording, bytes(600));
    registerCachedAsset(recording);
  }
  pruneEffects(manifest);
  expect([...files.keys()]).toEqual(['frames_a.2.svga', 'frames_a.2.svga.webp']);
  expect(outdatedAssets(manifest)).toEqual([]);
});

test('does not use an older file in another format, which players could not show', async () => {
  await fetched(asset('b', '1', { format: 'pag' }));
  expect(getCachedAssetUri(asset('b', '2'))).toBeNull();
});

test('prunes files that the catalogue no longer lists, unless it is suspiciously short', async () => {
  await fetched(asset('gone', '1'));
  pruneEffects({ assets: { a: asset('a', '1') }, cosmetics: {}, aliases: {} });
  expect(files.has('gone.1.svga')).toBe(true);
  pruneEffects(manifestOf());
  expect(files.has('gone.1.svga')).toBe(false);
});

test('downloads an encrypted asset again if its file is no TORV container', async () => {
  const secret = asset('secret', '1', { encrypted: true });
  await fetched(secret, bytes(600, '<html>'));
  await expect(fetched(secret, bytes(600, 'TORV'))).resolves.toBe(uri('secret.1.svga'));
  const before = downloads.length;
  await ensureAsset(secret);
  expect(downloads).toHaveLength(before);
});

test('deletes a broken file from the cache', async () => {
  files.set('c.1.svga', bytes(512));
  expect(getCachedAssetUri(asset('c', '1'))).toBeNull();
  expect(files.has('c.1.svga')).toBe(false);
});

test('ensureEffect ignores still pictures', async () => {
  const before = downloads.length;
  await expect(ensureEffect(asset('still', '1', { format: 'webp' }))).resolves.toBeNull();
  expect(downloads).toHaveLength(before);
});

test.each([
  [undefined, 100],
  [10, 10],
  [{ priority: 'high' as const }, 150],
  [{ priority: 'critical' as const }, 200],
  [{}, 100],
])('turns the priority %p into %p', (priority, numeric) => {
  expect(parsePriority(priority, 'shop')).toEqual({ numeric, screenId: 'shop' });
});
