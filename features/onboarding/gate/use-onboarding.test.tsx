import { QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook } from '@testing-library/react-native';
import { queryClient } from '@/lib/query-client';
import { fakeBackend } from '@/scripts/jest/backend';
import { useOnboarding } from './use-onboarding';

test('a mistyped invite code can be corrected, also if the server accepts a profile only once', async () => {
  let isSaved = false;
  const { callsOf } = fakeBackend({
    'GET /me/onboarding': () => ({
      body: { needsLanguage: false, needsDateOfBirth: false, needsProfile: !isSaved },
    }),
    'POST /me/onboarding/complete': () => {
      if (isSaved) return { status: 409, body: { message: 'Already completed.' } };
      isSaved = true;
      return { body: { referralError: 'Nobody has this code.' } };
    },
    'POST /economy/invites/bind': ({ body }) =>
      (body as { code: string }).code === 'RIGHT234' ? { status: 204 } : { status: 404, body: {} },
    'POST /users/batch': () => ({ body: [] }),
    'GET /store/inventory': () => ({ body: {} }),
  });
  const { result } = await renderHook(() => useOnboarding('kabir'), {
    wrapper: ({ children }) => <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>,
  });
  const submit = (referralCode?: string, displayName = 'Kabir') =>
    act(() =>
      result.current.submitProfile({ gender: 'male', displayName, deviceId: 'd1', referralCode }, true),
    );
  await act(async () => {});
  await submit('WRNG2345');
  expect([result.current.step, result.current.referralError]).toEqual(['profile', 'Nobody has this code.']);
  await submit('WRNG6789');
  expect(result.current.step).toBe('profile');
  // The server must not seem to have accepted another name.
  await submit(undefined, 'System');
  expect([result.current.step, result.current.error]).toEqual(['profile', 'Already completed.']);
  // Pressed again, the first steps end with the saved name.
  await submit('RIGHT234', 'System');
  expect(result.current.step).toBeNull();
  expect(callsOf('POST /economy/invites/bind')).toHaveLength(2);
  queryClient.clear();
});
