/** @jest-environment node */
import type { HunterOpenedEvent, HunterRecord } from '@/shared/wire/room-activity';
import { createSandbox, type Sandbox } from '../server';
import { caller, signedIn } from '../test-client';

const MINUTE = 60_000;

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await createSandbox();
});
afterAll(() => sandbox.close());

/** Puts people into Asha's room Sunset Lounge, where four people of the demo world already sit. */
async function inRoom(world: string, ...names: string[]) {
  const anybody = caller(sandbox, world);
  const { body } = await anybody.call('POST', '/sandbox/worlds', { name: world, scenario: 'quiet' });
  const id = body.rooms['Sunset Lounge'] as string;
  const people = await Promise.all(
    names.map(async (name) => {
      const person = await signedIn(sandbox, name, world);
      const socket = await person.socket(`/ws/rooms/${id}`);
      socket.send({ type: 'PING' });
      await socket.next('PONG');
      return {
        ...person,
        socket,
        sit: (seat: number) => person.call('POST', `/rooms/${id}/seats/${seat}/take`),
        stand: () => person.call('POST', `/rooms/${id}/seats/leave`),
        chest: async () => (await person.call<HunterRecord>('GET', `/rooms/${id}/hunter`)).body,
        gold: async () => (await person.call('GET', '/me/wallet')).body.goldCoins as number,
        won: async () => (await socket.next<HunterOpenedEvent>('HUNTER_OPENED')).payload!,
      };
    }),
  );
  const pass = (ms: number) => anybody.call('POST', '/sandbox/clock', { advanceMs: ms });
  return { people, pass };
}

it('counts down only while five people sit, and pays the owner and everybody who stayed', async () => {
  const { people, pass } = await inRoom('chest', 'asha', 'ravi', 'kavya');
  const [asha, ravi, kavya] = people as [(typeof people)[0], (typeof people)[0], (typeof people)[0]];
  expect(await ravi.chest()).toMatchObject({
    running: false,
    seatedCount: 4,
    slotIndex: 0,
    todayEarnings: 0,
  });
  await ravi.sit(6);
  await pass(4 * MINUTE);
  await ravi.stand();
  await pass(30 * MINUTE);
  const { running, remainingMs } = await ravi.chest();
  expect(running).toBe(false);
  expect(remainingMs! / MINUTE).toBeCloseTo(1, 1);

  const before = await Promise.all(people.map((person) => person.gold()));
  await kavya.sit(6);
  await pass(MINUTE);
  const [owner, gone, stayed] = await Promise.all(people.map((person) => person.won()));
  expect(owner).toMatchObject({ reward: 25_000, isOwner: true });
  expect(gone).toMatchObject({ reward: 0, isOwner: false });
  expect(stayed!.reward).toBeGreaterThanOrEqual(2_000);
  expect(stayed!.reward).toBeLessThanOrEqual(5_000);
  const after = await Promise.all(people.map((person) => person.gold()));
  expect(after.map((gold, i) => gold - before[i]!)).toEqual([25_000, 0, stayed!.reward]);
  expect(await kavya.chest()).toMatchObject({ slotIndex: 1, todayEarnings: stayed!.reward });
  expect(await asha.chest()).toMatchObject({ todayEarnings: 25_000 });
});

it('lets only three accounts win on the same phone in a day', async () => {
  const names = ['ravi', 'kavya', 'mitali', 'rohan.d'];
  const { people, pass } = await inRoom('onephone', ...names);
  const anybody = caller(sandbox, 'onephone', { 'x-device-id': 'shared-phone' });
  for (const identifier of names)
    await anybody.call('POST', '/auth/login', { identifier, password: 'tavrio-demo' });
  for (const [i, person] of people.entries()) await person.sit(6 + i);
  await pass(5 * MINUTE);
  const won = await Promise.all(people.map((person) => person.won()));
  expect(won.filter(({ reward }) => reward! > 0)).toHaveLength(3);
  expect(won.filter(({ withheldReason }) => withheldReason === 'device_limit')).toHaveLength(1);
});
