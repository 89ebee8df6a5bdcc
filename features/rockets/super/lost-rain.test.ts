import { startSuperRocketDropApi } from '@/features/rooms/api';
import { fakeBackend } from '@/scripts/jest/backend';

afterEach(() => jest.useRealTimers());

test('finds out that a rain has started, even if the response was lost', async () => {
  jest.useFakeTimers();
  const START = 'POST /rooms/super-rocket/start-drop';
  const taken: number[] = [];
  const backend = fakeBackend({
    [START]: () => {
      taken.push(60e6);
      throw new TypeError('Failed to fetch');
    },
    'GET /rooms/super-rocket': () => ({
      body: { completedMilestones: [60e6], userClaimedMilestones: taken },
    }),
  });
  const drop = startSuperRocketDropApi(60e6);
  await jest.advanceTimersByTimeAsync(2_000);
  expect(await drop).toEqual({ success: true });
  expect(backend.callsOf(START)).toHaveLength(1);
});
