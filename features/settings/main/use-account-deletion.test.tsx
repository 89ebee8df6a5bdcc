/*
 * Runs the deletion hook against a fake backend that answers the DELETE with 502, so the outcome
 * has to be found out by other requests. In the first two cases `/me/onboarding` gives a 401, and
 * the reply to the token refresh decides which dialog appears. The last test unmounts the hook
 * before time passes and counts the DELETE requests.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook } from '@testing-library/react-native';
import { useDialogStore } from '@/lib/alert';
import { queryClient } from '@/lib/query-client';
import { accessToken, fakeBackend, type Reply } from '@/scripts/jest/backend';
import { useAuthStore } from '@/store/auth.store';
import { useAccountDeletion } from './use-account-deletion';

jest.mock('expo-router', () => ({ router: { replace: jest.fn() } }));

const dialog = () => useDialogStore.getState().currentDialog;

async function pressDelete() {
  await useAuthStore
    .getState()
    .setSession({ userId: 'asha', accessToken: accessToken(-60), refreshToken: 'r1' } as never);
  const { result, unmount } = await renderHook(useAccountDeletion, {
    wrapper: ({ children }) => <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>,
  });
  await act(async () => result.current.askToDelete());
  // Button 0 is Cancel, button 1 confirms. Its handler doesn't return the promise of the deletion,
  // so the tests must advance the timers to see the outcome.
  await act(async () => dialog()?.buttons[1]?.onPress?.());
  return unmount;
}

test.each<[string, Reply, string]>([
  [
    'the outcome counts as unknown if the session can still be refreshed',
    { body: { userId: 'asha', accessToken: accessToken(3_600, 'new'), refreshToken: 'r2' } },
    'No answer yet',
  ],
  ['the account counts as deleted if its session has ended', { status: 401, body: {} }, 'Account Deleted'],
])('after a lost response to the deletion, %s', async (_, refreshed, title) => {
  jest.useFakeTimers();
  fakeBackend({
    'DELETE /users/me': () => ({ status: 502 }),
    'GET /me/onboarding': () => ({ status: 401, body: {} }),
    'POST /auth/refresh': () => refreshed,
  });
  await pressDelete();
  // The async variant also lets promises settle between timers, so requests that follow a wait can
  // finish within these 20 fake seconds.
  await act(() => jest.advanceTimersByTimeAsync(20_000));
  expect(dialog()?.title).toBe(title);
  jest.useRealTimers();
});

test('does not ask for the deletion again after the user has left the settings', async () => {
  jest.useFakeTimers();
  const { callsOf } = fakeBackend({
    'DELETE /users/me': () => ({ status: 502 }),
    'GET /me/onboarding': () => ({ body: {} }),
    'POST /auth/refresh': () => ({
      body: { userId: 'asha', accessToken: accessToken(), refreshToken: 'r2' },
    }),
  });
  const leaveSettings = await pressDelete();
  await leaveSettings();
  // Without this time, the count would be 1 even if a repeat were still waiting for its timer.
  await jest.advanceTimersByTimeAsync(20_000);
  expect(callsOf('DELETE /users/me')).toHaveLength(1);
  jest.useRealTimers();
});
