/** @jest-environment node */
import { createSandbox } from '../server';
import { signedIn } from '../test-client';

it('brings a room to life while somebody looks on, at the pace of people, and rests when told to', async () => {
  const sandbox = await createSandbox();
  const ravi = await signedIn(sandbox, 'ravi', 'lively');
  const world = sandbox.world('lively');
  const [lounge] = [...world.rooms.values()];
  const socket = await ravi.socket(`/ws/rooms/${lounge!.id}`);

  const letPass = async (seconds: number) => {
    for (let second = 0; second < seconds; second++) world.clock.set(world.now() + 1_000);
    socket.send({ type: 'PING' });
    await socket.next('PONG');
    const heard: Record<string, number> = {};
    for (const type of socket.waiting()) heard[type] = (heard[type] ?? 0) + 1;
    return heard;
  };
  await letPass(0);

  const lively = await letPass(180);
  for (const type of ['CHAT_MESSAGE', 'SPEAKING_STATE', 'SEAT_DELTA', 'ROOM_OCCUPANTS_CHANGED'])
    expect(lively[type]).toBeGreaterThan(2);
  expect(lively.CHAT_MESSAGE).toBeLessThan(70);

  await ravi.call('POST', '/sandbox/guests', { on: false });
  const sequences = () => [...world.rooms.values()].map(({ seq }) => seq);
  const before = sequences();
  expect((await letPass(60)).CHAT_MESSAGE).toBe(lively.CHAT_MESSAGE);
  expect(sequences()).toEqual(before);
  await sandbox.close();
});
