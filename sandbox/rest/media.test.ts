/** @jest-environment node */
import childProcess from 'node:child_process';
import os from 'node:os';
import { SignalResponse } from '@livekit/protocol';
import WebSocket from 'ws';
import type { MediaToken } from '@/shared/wire/voice';
import { createSandbox, type Sandbox } from '../server';
import { signedIn } from '../test-client';

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await createSandbox();
});
afterAll(() => sandbox.close());

test('lets only seated users talk, and refuses the token of a kicked user', async () => {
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

test.each([
  ['Firefox', 'Firefox/140.0', '6.12.0'],
  ['a browser outside WSL', 'Chrome/140.0', '6.6.87-microsoft-standard-WSL2'],
])('offers %s no loopback address, and leaves the ICE checks to it', async (_, browser, system) => {
  jest.spyOn(os, 'release').mockReturnValue(system);
  jest.spyOn(childProcess, 'spawnSync').mockReturnValue({ stdout: 'nat' } as never);
  const asha = await signedIn(sandbox, 'asha');
  const [room] = sandbox.world().rooms.values();
  const { token } = (await asha.call<MediaToken>('POST', `/media/rooms/${room?.id}/token`)).body;
  const socket = new WebSocket(`${sandbox.url.replace('http', 'ws')}/media/rtc?access_token=${token}`, {
    headers: { 'user-agent': `Mozilla/5.0 ${browser}` },
  });
  const sdp = await new Promise<string>((resolve) => {
    socket.on('message', (data: Buffer) => {
      const { message } = SignalResponse.fromBinary(data);
      if (message.case === 'offer') resolve(message.value.sdp);
    });
  });
  const [head] = sdp.split('m=');
  expect(head).toContain('a=ice-lite');
  const isOnNetwork = Object.values(os.networkInterfaces())
    .flat()
    .some((address) => address?.family === 'IPv4' && !address.internal);
  expect(/ 127\.\S+ \d+ typ host/.test(sdp)).toBe(!isOnNetwork);
});
