/*
 * Tests the hook against a fake backend, mostly by counting the requests for paid spins. The
 * screen focus is mocked through a variable, which lets a test cover and uncover the game.
 */
import { act, renderHook } from '@testing-library/react-native';
import { fakeBackend } from '@/scripts/jest/backend';
import { useGemSpins } from './use-gem-spins';

/**
 * Jest moves `jest.mock` above the other code and lets its factory use outer variables whose names
 * start with `mock`. It is read on each call, so later changes take effect.
 */
let mockIsCovered = false;
jest.mock('@/ui/use-active', () => ({ useAppActive: () => true, useScreenFocus: () => !mockIsCovered }));

test.each(['skip', 'closeWin'] as const)(
  'a double tap that ends with "%s" does not pay for another spin',
  async (end) => {
    const { calls } = fakeBackend({});
    const { result } = await renderHook(() => useGemSpins(10_000));
    await act(async () => {
      result.current[end]();
      // Comes right after the first tap, while the tap guard is still on.
      result.current.spin();
    });
    expect([result.current.isSpinning, calls.length]).toEqual([false, 0]);
  },
);

test('a spin whose request was lost is not paid after the game was closed', async () => {
  jest.useFakeTimers();
  // The player has spent the same amount on something else.
  const gift = () => ({ createdAt: new Date().toISOString(), goldCoinsDelta: -stake });
  const { callsOf } = fakeBackend({
    'POST /games/gem-cascade/spin': () => ({ status: 502 }),
    'GET /me/wallet': () => ({ body: { recentActivity: [gift()] } }),
  });
  const { result, unmount } = await renderHook(() => useGemSpins(10_000));
  const { stake } = result.current;
  await act(async () => result.current.spin());
  // Unmounting closes the game. The following minute gives any repeated request the time to show
  // up.
  await unmount();
  await jest.advanceTimersByTimeAsync(60_000);
  expect(callsOf('POST /games/gem-cascade/spin')).toHaveLength(1);
  jest.useRealTimers();
});

test('auto spins wait while another screen covers the game', async () => {
  jest.useFakeTimers();
  mockIsCovered = true;
  const { calls, callsOf } = fakeBackend({});
  const { result, rerender, unmount } = await renderHook(() => useGemSpins(10_000));
  await act(async () => result.current.startAuto(10));
  await act(() => jest.advanceTimersByTimeAsync(5_000));
  expect(calls).toEqual([]);
  mockIsCovered = false;
  await rerender(undefined);
  // Uncovering starts the full pause of 800 ms, so one second is enough for the first auto spin.
  await act(() => jest.advanceTimersByTimeAsync(1_000));
  expect(callsOf('POST /games/gem-cascade/spin')).toHaveLength(1);
  await unmount();
  jest.useRealTimers();
});
