/** @jest-environment node */
import type { MediaToken } from '@/shared/wire/voice';
import { createSandbox, type Sandbox } from '../server';
import { signedIn } from '../test-client';

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await createSandbox();
});
afterAll(() => sandbox.close());

test('a ticket lets its bearer talk with a seat, and is worth nothing after a kick', async () => {
  const [host, ravi] = [await signedIn(sandbox, 'asha'), await signedIn(sandbox, 'ravi')];
  const room = [...sandbox.world().rooms.values()].find(({ ownerId }) => ownerId === host.userId)!;
  const free = room.seats.find(({ userId, seatIndex }) => !userId && seatIndex > 0)!;
  const ticket = async () => (await ravi.call<MediaToken>('POST', `/media/rooms/${room.id}/token`)).body;
  const admits = async (token: string) =>
    (await ravi.call('GET', `/media/rtc/validate?access_token=${token}`)).status;

  const { token, wsUrl, canPublish } = await ticket();
  expect({ wsUrl, canPublish }).toEqual({
    wsUrl: `${sandbox.url.replace('http', 'ws')}/media`,
    canPublish: false,
  });
  expect(await admits(token)).toBe(200);
  expect(await admits('made-up')).toBe(401);

  await ravi.call('POST', `/rooms/${room.id}/join`);
  await ravi.call('POST', `/rooms/${room.id}/seats/${free.seatIndex}/take`);
  expect((await ticket()).canPublish).toBe(true);

  await host.call('POST', `/rooms/${room.id}/kick`, { targetUserId: ravi.userId });
  expect(await admits(token)).toBe(401);
  const refusal = await ravi.call('POST', `/media/rooms/${room.id}/token`);
  expect([refusal.status, refusal.body.code]).toEqual([403, 'KICKED_TEMP']);
});
