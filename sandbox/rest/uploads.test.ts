/** @jest-environment node */
import type { MomentVideoTicket } from '@/shared/wire/social';
import { createSandbox, type Sandbox } from '../server';
import { signedIn } from '../test-client';
import { httpFetch } from '../test-fetch';

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await createSandbox();
});
afterAll(() => sandbox.close());

test('stores a picture under a public URL, and refuses other files', async () => {
  const asha = await signedIn(sandbox, 'asha');
  const upload = (image: string) => asha.call<{ url: string }>('POST', '/media/upload', { image });
  const gif = Buffer.from('GIF89a, or so it says');
  const { url } = (await upload(gif.toString('base64'))).body;
  const kept = await httpFetch(url);
  expect([kept.headers.get('content-type'), await kept.text()]).toEqual(['image/gif', gif.toString()]);
  expect((await upload(Buffer.from('<script>').toString('base64'))).body).toMatchObject({
    code: 'INVALID_MEDIA',
  });
});

test('accepts a clip once, at the URL reserved for it', async () => {
  const asha = await signedIn(sandbox, 'asha');
  const clip = { contentType: 'video/mp4', sizeBytes: 24, durationMs: 60_000 };
  const ask = (changes = {}) =>
    asha.call<MomentVideoTicket>('POST', '/moments/video/upload-url', { ...clip, ...changes });
  expect((await ask({ sizeBytes: 26_214_401 })).status).toBe(413);
  expect((await ask({ durationMs: 60_001 })).status).toBe(400);

  const { uploadUrl, publicUrl } = (await ask()).body;
  const send = async (address: string, body = '\0\0\0\x18ftypisom, a film', type = 'video/mp4') =>
    (await httpFetch(address, { method: 'PUT', headers: { 'content-type': type }, body })).status;
  expect(await send(publicUrl)).toBe(403);
  expect(await send(uploadUrl, undefined, 'text/html')).toBe(403);
  expect(await send(uploadUrl, 'no film')).toBe(400);
  expect((await httpFetch(publicUrl)).status).toBe(404);
  expect([await send(uploadUrl), await send(uploadUrl)]).toEqual([200, 403]);
  expect((await httpFetch(publicUrl)).headers.get('content-type')).toBe('video/mp4');
});
