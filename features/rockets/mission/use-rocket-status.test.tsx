/*
 * Checks the race between a request for the rocket's status and a live event that overtakes it.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { fakeBackend } from '@/scripts/jest/backend';
import type { RocketStatus } from '@/shared/wire/room-activity';
import { useRocketStatus } from './use-rocket-status';

const withFuel = (fuelPercent: number) => ({ fuelPercent }) as RocketStatus;

test('keeps the fuel of an event that arrives while an older status is loading', async () => {
  // Replaced once the request is made, so that the test decides when the answer arrives.
  let respond = () => {};
  fakeBackend({
    'GET /rooms/r1/rocket': () =>
      new Promise((resolve) => {
        respond = () => resolve({ body: withFuel(10) });
      }),
  });
  const { result, rerender } = await renderHook((live: RocketStatus | null) => useRocketStatus('r1', live), {
    initialProps: null,
  });
  // The event with 60 comes first and the older answer with 10 after it, so 60 has to remain.
  await rerender(withFuel(60));
  await act(async () => respond());
  await waitFor(() => expect(result.current.isLoading).toBe(false));
  expect(result.current.status?.fuelPercent).toBe(60);
});
