/*
 * Tests what becomes of a rain when the request that starts it gets no usable answer. A fake
 * backend supplies the answers, and fake timers let the waits pass at once. The first test calls
 * the API function directly, while the second goes through the hook and the room store.
 */
import { act, renderHook } from '@testing-library/react-native';
import { startSuperRocketDropApi } from '@/features/rooms/api';
import { fakeBackend } from '@/scripts/jest/backend';
import { useRoomStore } from '@/store/room.store';
import { useRain } from './use-rain';

const START = 'POST /rooms/super-rocket/start-drop';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('finds out that a rain has started, even if the response was lost', async () => {
  const taken: number[] = [];
  const backend = fakeBackend({
    [START]: () => {
      // The claim is recorded before the error is thrown, like a server that did the work but
      // whose answer never arrived. The status request then lists it.
      taken.push(60e6);
      throw new TypeError('Failed to fetch');
    },
    'GET /rooms/super-rocket': () => ({
      body: { completedMilestones: [60e6], userClaimedMilestones: taken },
    }),
  });
  // Not awaited yet: with fake timers, a wait inside the call ends only when the test advances the
  // clock.
  const drop = startSuperRocketDropApi(60e6, () => true);
  await jest.advanceTimersByTimeAsync(2_000);
  expect(await drop).toEqual({ success: true });
  expect(backend.callsOf(START)).toHaveLength(1);
});

test.each([
  ['is not started any more after the user has left the room', null, 1],
  ['still starts in the room after the sheet was closed', 'r1', 2],
])('a rain whose request was lost %s', async (_, activeRoomId, requests) => {
  // One answer is used per request: first the failure, then the success.
  const answers = [{ status: 502 }, { body: { success: true } }];
  const backend = fakeBackend({
    [START]: () => answers.shift()!,
    'GET /rooms/super-rocket': () => ({ body: { completedMilestones: [60e6], userClaimedMilestones: [] } }),
  });
  useRoomStore.setState({ activeRoomId: 'r1', activeSuperRocketRain: null });
  const { result, unmount } = await renderHook(() => useRain('r1'));
  await act(async () =>
    result.current.handleMilestoneClick({
      row: { milestone: 60e6, label: '60M' },
      isUnlocked: true,
      isClaimed: false,
    } as never),
  );
  // The hook is gone before the clock moves, so the room in the store decides whether a second
  // request follows.
  await unmount();
  useRoomStore.setState({ activeRoomId });
  await jest.advanceTimersByTimeAsync(20_000);
  expect(backend.callsOf(START)).toHaveLength(requests);
  expect(useRoomStore.getState().activeSuperRocketRain !== null).toBe(activeRoomId === 'r1');
});
