/** @jest-environment node */
import { createSandbox } from '../server';
import { signedIn } from '../test-client';
import { onRoom } from '../world/room-happenings';

it('lets guests act at a human pace while a real client is in the room, until they are switched off', async () => {
  const sandbox = await createSandbox();
  const ravi = await signedIn(sandbox, 'ravi', 'lively');
  const world = sandbox.world('lively');
  const [lounge] = [...world.rooms.values()];
  const socket = await ravi.socket(`/ws/rooms/${lounge!.id}`);

  /** Returns how many events of each type the client has got since it entered. */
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
  const { CHAT_MESSAGE } = await letPass(0);
  expect((await letPass(60)).CHAT_MESSAGE).toBe(CHAT_MESSAGE);
  expect(sequences()).toEqual(before);
  await sandbox.close();
});

it('lets only simulated guests of the rival room give gifts by themselves in a battle', async () => {
  const sandbox = await createSandbox();
  const asha = await signedIn(sandbox, 'asha', 'battle');
  const world = sandbox.world('battle');
  const { room } = (await asha.call('GET', '/rooms/mine')).body;
  const rivals = [...world.rooms.values()].filter(({ id }) => id !== room._id);
  // Signs one person of each other room in and out. From then on they count as real, and must not give by themselves.
  for (const { occupants } of rivals) {
    const [first] = occupants;
    world.sessions.open(first!, '');
    world.sessions.closeAllOf(first!);
  }
  const givers: string[] = [];
  onRoom('gifted', (where, { id }, { sender }) => {
    if (where === world && id !== room._id) givers.push(sender.id);
  });
  const socket = await asha.socket(`/ws/rooms/${room._id}`);
  const letPass = (seconds: number) => {
    for (let second = 0; second < seconds; second++) world.clock.set(world.now() + 1_000);
  };
  await asha.call('POST', `/rooms/${room._id}/pk/enter`);
  letPass(20);
  expect((await asha.call('POST', `/rooms/${room._id}/pk/start`)).status).toBe(200);
  letPass(60);
  expect(givers.length).toBeGreaterThan(3);
  expect(givers.filter((id) => world.sessions.people.has(id))).toEqual([]);
  socket.close();
  await sandbox.close();
});
