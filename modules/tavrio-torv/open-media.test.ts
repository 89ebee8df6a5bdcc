/** @jest-environment node */
import { webcrypto } from 'node:crypto';
import { isPlainAsset } from '@/lib/assets/plain-assets';
import { assetKey, seal } from '@/sandbox/cdn/container';
import { manifest } from '@/sandbox/cdn/manifest';
import { isSealed } from '@/sandbox/cdn/publishing';
import { isTorvContainer, parseTorvHeader } from './container';
import { openMedia, setMediaKey } from './open-media';

Object.defineProperty(globalThis, 'crypto', { value: webcrypto });

const serve = (file: Uint8Array) => {
  globalThis.fetch = (async () => ({
    ok: true,
    arrayBuffer: async () => new Uint8Array(file).buffer,
  })) as never;
};

const picture = Buffer.from('a picture, longer than a header');

test('decrypts a file as soon as its key arrives, and opens a plain file without one', async () => {
  const container = seal(picture);
  expect(parseTorvHeader(container)).toEqual({ version: 1, flags: 0, kid: assetKey.kid });
  serve(container);
  const opening = openMedia('a');
  setMediaKey(assetKey.kid, assetKey.key);
  expect(Buffer.from(await opening)).toEqual(picture);

  serve(picture);
  expect(Buffer.from(await openMedia('b'))).toEqual(picture);
});

test('rejects an encrypted file that has been changed', async () => {
  setMediaKey(assetKey.kid, assetKey.key);
  const container = seal(picture);
  container[container.length - 1]! ^= 1;
  serve(container);
  await expect(openMedia('c')).rejects.toThrow();
});

test('recognises a container by its header alone', () => {
  const head = Buffer.from([...Buffer.from('TORV'), 2, 3, 200, ...Buffer.from('abcdefghijk')]);
  expect(isTorvContainer(head.subarray(0, 17))).toBe(false);
  expect(parseTorvHeader(head)).toEqual({ version: 2, flags: 3, kid: 'abcdefghijk' });
  expect(isTorvContainer(null)).toBe(false);
});

test('the CDN encrypts no file that the application expects to be plain', () => {
  const ids = Object.keys(manifest().assets);
  expect(ids.filter(isSealed).length).toBeGreaterThan(50);
  expect(ids.filter((id) => isSealed(id) && isPlainAsset(id))).toEqual([]);
});
