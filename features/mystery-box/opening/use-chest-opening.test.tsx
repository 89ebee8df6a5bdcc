/*
 * Checks that a prize outlives both a sheet closed before the animation ends and a storage that
 * refuses writes. A fake backend answers the request to open, and fake timers let each test decide
 * when the animation is over.
 */
import { act, renderHook } from '@testing-library/react-native';
import { storage } from '@/lib/mmkv';
import { fakeBackend } from '@/scripts/jest/backend';
import { MYSTERY_BOX_TIERS } from '../rules/tiers';
import { useChestOpening } from './use-chest-opening';

beforeEach(() => jest.useFakeTimers());

test('shows the prize once at the next opening if the sheet was closed too early', async () => {
  const prize = { isWin: true, multiplier: 5, netPayout: 500_000 };
  fakeBackend({ 'POST /games/mystery-box/open': () => ({ body: prize }) });
  // Index 1 is the green tier, whose animation lasts 1,800 ms, so 5,000 ms covers it. No balance
  // is passed, which skips the check of the cost.
  const openSheet = () => renderHook(() => useChestOpening(MYSTERY_BOX_TIERS[1]!));

  const first = await openSheet();
  await act(() => first.result.current.open());
  await first.unmount();
  await jest.advanceTimersByTimeAsync(5_000);

  // A new hook starts idle, so the stored prize appears without opening another chest.
  const second = await openSheet();
  expect(second.result.current.result).toMatchObject({ ...prize, tier: 'green' });
  await act(() => second.result.current.closeResult());
  expect(second.result.current.result).toBeUndefined();
  // The second tap of a double tap must not pay for another chest.
  await act(() => second.result.current.open());
  // `closeResult` has started the guard and the fake clock hasn't moved since, so `open` returns
  // before it sends anything.
  expect(second.result.current.state).toBe('idle');
});

test("shows the prize even if the phone's storage is full", async () => {
  const prize = { isWin: true, multiplier: 5, netPayout: 500_000 };
  fakeBackend({ 'POST /games/mystery-box/open': () => ({ body: prize }) });
  // The failing write drives the hook into its branch that keeps the prize in memory.
  const full = jest.spyOn(storage, 'set').mockImplementation(() => {
    throw new Error('The quota is exceeded');
  });
  const { result } = await renderHook(() => useChestOpening(MYSTERY_BOX_TIERS[1]!));
  await act(() => result.current.open());
  await act(() => jest.advanceTimersByTimeAsync(5_000));
  expect(result.current.result).toMatchObject(prize);
  await act(() => result.current.closeResult());
  expect(result.current.result).toBeUndefined();
  full.mockRestore();
});
