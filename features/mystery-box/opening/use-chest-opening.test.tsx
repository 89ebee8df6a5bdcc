import { act, renderHook } from '@testing-library/react-native';
import { fakeBackend } from '@/scripts/jest/backend';
import { MYSTERY_BOX_TIERS } from '../rules/tiers';
import { useChestOpening } from './use-chest-opening';

test('who closes the sheet while a chest opens sees at the next opening what was in it, once', async () => {
  jest.useFakeTimers();
  const prize = { isWin: true, multiplier: 5, netPayout: 500_000 };
  fakeBackend({ 'POST /games/mystery-box/open': () => ({ body: prize }) });
  const openSheet = () => renderHook(() => useChestOpening(MYSTERY_BOX_TIERS[1]!));

  const first = await openSheet();
  await act(() => first.result.current.open());
  await first.unmount();
  await jest.advanceTimersByTimeAsync(5_000);

  const second = await openSheet();
  expect(second.result.current.result).toMatchObject({ ...prize, tier: 'green' });
  await act(() => second.result.current.closeResult());
  expect(second.result.current.result).toBeUndefined();
});
