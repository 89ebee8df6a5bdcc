/** @jest-environment node */
import type { DailyRoomTask, DailyRoomTasks } from '@/shared/wire/room-tasks';
import { createSandbox, type Sandbox } from '../server';
import { caller, signedIn } from '../test-client';
import { weekEnd } from '../world/calendar';
import { countDailyTask } from '../world/daily-room-tasks';

/**
 * Checks the daily tasks for users in rooms, the lamp reward for completing them, the weekly chest
 * and the tasks for new hosts. Each test has a world of its own inside the shared sandbox.
 * Progress comes from real requests in the first test, and from direct calls of countDailyTask()
 * in the second. Days and weeks pass by setting the world's clock, so the steps of a test must
 * stay in order.
 */
let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await createSandbox();
});
afterAll(() => sandbox.close());

/** Noon in India on the first Monday after the start of the test's clock. */
const MONDAY = Date.parse('2026-12-21T12:00:00+05:30');
const DAY_MS = 86_400_000;

it('counts the tasks of each day, pays each once, and pays the lamp reward when all are done', async () => {
  const world = 'tasks';
  const anybody = caller(sandbox, world);
  const { body } = await anybody.call('POST', '/sandbox/worlds', { name: world, scenario: 'quiet' });
  const roomId = body.rooms['Sunset Lounge'];
  const ravi = await signedIn(sandbox, 'ravi', world);
  const gold = async () => (await ravi.call('GET', '/me/wallet')).body.goldCoins as number;
  const tasks = async () => (await ravi.call('GET', '/economy/room-tasks')).body;
  const taskOf = async (id: string) =>
    (await tasks()).tasks.find((task: DailyRoomTask) => task.id === id) as DailyRoomTask;

  // In the demo world, Ravi needs only one more chat message today.
  expect((await tasks()).derizedLamp).toMatchObject({ completedCount: 12, totalTasks: 13, canClaim: false });
  expect((await ravi.call('POST', '/economy/derized-lamp/claim')).status).toBe(409);
  const socket = await ravi.socket(`/ws/rooms/${roomId}`);
  await ravi.call('POST', `/rooms/${roomId}/chat`, { text: 'Good evening!' });
  expect(await taskOf('chat_20')).toMatchObject({ progress: 20, completed: true, claimed: false });

  // Taken after the chat message, so that the sum below contains just the two rewards.
  const before = await gold();
  // Sends both claims at once to show that only one is paid. Either may win, hence the sorting of
  // the statuses.
  const claims = await Promise.all([1, 2].map(() => ravi.call('POST', '/economy/room-tasks/chat_20/claim')));
  expect(claims.map(({ status }) => status).sort()).toEqual([200, 409]);
  const lamps = await Promise.all([1, 2].map(() => ravi.call('POST', '/economy/derized-lamp/claim')));
  expect(lamps.map(({ status }) => status).sort()).toEqual([200, 409]);
  expect(await gold()).toBe(before + 2_000 + 15_000);

  // A new day begins at midnight in India. Somebody who stays seated only has the minutes since then.
  await anybody.call('POST', '/sandbox/clock', { now: MONDAY - 12 * 3_600_000 - 5 * 60_000 });
  // The clock now stands at 23:55 on Sunday, which is noon on Monday less 12 hours and 5 minutes.
  // Eight minutes later it is 00:03, so 3 of the 8 minutes count for the new day.
  await ravi.call('POST', `/rooms/${roomId}/seats/7/take`);
  await anybody.call('POST', '/sandbox/clock', { advanceMs: 8 * 60_000 });
  expect(await taskOf('mic_10')).toMatchObject({ progress: 3, completed: false, claimed: false });
  // By noon on Tuesday, Ravi has been seated for 12 hours of that day, yet the progress stops at
  // the target of 10.
  await anybody.call('POST', '/sandbox/clock', { now: MONDAY + DAY_MS });
  expect(await taskOf('mic_10')).toMatchObject({ progress: 10, completed: true });
  socket.close();
});

it('opens the weekly chest with the fifth lamp reward of a week, and tells what it contained', async () => {
  const asha = await signedIn(sandbox, 'asha', 'chest');
  const world = sandbox.world('chest');
  const { room } = (await asha.call('GET', '/rooms/mine')).body;
  const socket = await asha.socket(`/ws/rooms/${room._id}`);
  await asha.call('POST', `/rooms/${room._id}/seats/7/take`);
  // Starts beyond the end of the running week, so that all five days fall into one fresh week. The
  // extra half day keeps the claims away from the change of day.
  const monday = weekEnd(world.now()) + DAY_MS / 2;
  const won = [];
  // Each round sets the clock to the next day, counts every task up to its target and claims the
  // lamp. The cast to 'seats' only satisfies the type of the metric.
  for (let day = 0; day < 5; day += 1) {
    await asha.call('POST', '/sandbox/clock', { now: monday + day * DAY_MS });
    for (const { metric, target } of (await asha.call<DailyRoomTasks>('GET', '/economy/room-tasks')).body
      .tasks!)
      for (let i = 0; i < target; i += 1) countDailyTask(world, asha.userId, metric as 'seats');
    won.push((await asha.call('POST', '/economy/derized-lamp/claim')).body);
  }
  // The first four days bring the lamp's gold alone; the fifth adds 75,000 from the chest.
  expect(won.map(({ goldAwarded, chestGold }) => [goldAwarded, chestGold])).toEqual([
    ...Array(4).fill([15_000, 0]),
    [15_000, 75_000],
  ]);
  socket.close();
});

it('pays the tasks for new hosts once, even if they give the room away and open another', async () => {
  const asha = await signedIn(sandbox, 'asha', 'hosts');
  const world = sandbox.world('hosts');
  const { room } = (await asha.call('GET', '/rooms/mine')).body;
  const claim = async (roomId: string) =>
    (await asha.call('POST', `/rooms/${roomId}/derized-tasks/change_name/claim`)).status;
  expect(await claim(room._id)).toBe(200);
  // Changes the owner directly in the world, in place of a transfer by request. The second claim
  // names a different room, so a 409 shows that the payment is remembered for the user and not for
  // the room.
  world.rooms.get(room._id)!.ownerId = 'somebody';
  const { _id } = (await asha.call('POST', '/rooms', { roomName: 'Next' })).body;
  expect(await claim(_id)).toBe(409);
});
