/*
 * Runs `useDailyRewards` against a fake backend to check when the daily rewards open by themselves
 * and what holds them back. The hook's argument, given as `initialProps` and through `rerender`,
 * says whether another sheet is open. The tests share one query client and one storage, so each
 * clears the client at its end, and the later ones empty the storage first.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { ownRecordQuery } from '@/features/users/use-own-record';
import { storage } from '@/lib/mmkv';
import { queryClient } from '@/lib/query-client';
import { fakeBackend } from '@/scripts/jest/backend';
import { useAuthStore } from '@/store/auth.store';
import { useDailyRewards } from './use-daily-rewards';

/**
 * Jest moves `jest.mock` above the other code and accepts an outside variable in its factory only
 * if the name starts with "mock". The value is read at each render, so a change shows after the
 * next `rerender`.
 */
const mockScreen = { isInFront: true };
jest.mock('@/ui/use-active', () => ({ useScreenFocus: () => mockScreen.isInFront }));

const wrapper = ({ children }: PropsWithChildren) => (
  <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>
);

test('the daily rewards follow the welcome reward, which closes even if the server fails', async () => {
  useAuthStore.setState({ userId: 'asha' });
  const record = { userId: 'asha', onboardedAt: '2026-03-14', welcomeModalShown: false };
  const backend = fakeBackend({
    'GET /me/onboarding': () => ({ body: { needsLanguage: false, needsDateOfBirth: false } }),
    'POST /users/batch': () => ({ body: [record] }),
    'PATCH /users/me': () => ({ status: 400 }),
  });
  const { result, rerender, unmount } = await renderHook(useDailyRewards, { wrapper, initialProps: true });
  await waitFor(() => expect(result.current.isWelcoming).toBe(true));
  await act(async () => result.current.handleDismissWelcomeModal());
  // Status 400 counts as an answer, so the request is not repeated.
  expect(backend.callsOf('PATCH /users/me')).toHaveLength(1);
  // Another sheet is open.
  expect(result.current).toMatchObject({ isWelcoming: false, isOpen: false });
  // Then a room covers the screen.
  mockScreen.isInFront = false;
  // The other sheet is closed now, but the covered screen alone must still hold the rewards back.
  await rerender(false);
  expect(result.current.isOpen).toBe(false);
  mockScreen.isInFront = true;
  await rerender(false);
  expect(result.current.isOpen).toBe(true);
  await unmount();
  queryClient.clear();
});

test('the daily rewards open for an older account, which gets no welcome reward', async () => {
  // The first test has already claimed today, and the stored key holds the date but no user, so
  // another account would find the day used up.
  storage.clearAll();
  useAuthStore.setState({ userId: 'ravi' });
  fakeBackend({
    'GET /me/onboarding': () => ({ body: { needsLanguage: false, needsDateOfBirth: false } }),
    'POST /users/batch': () => ({ body: [{ userId: 'ravi', welcomeModalShown: false }] }),
  });
  const { result, unmount } = await renderHook(useDailyRewards, { wrapper, initialProps: false });
  await waitFor(() => expect(result.current.isOpen).toBe(true));
  await unmount();
  queryClient.clear();
});

test('the daily rewards wait if the record of a new user cannot be loaded again', async () => {
  storage.clearAll();
  useAuthStore.setState({ userId: 'kabir' });
  const { queryKey } = ownRecordQuery('kabir');
  // An earlier copy of the record, without `onboardedAt`, stays in the cache when the reload
  // fails. The welcome reward is then neither shown nor ruled out, so the daily one has to wait.
  queryClient.setQueryData(queryKey, [{ userId: 'kabir', welcomeModalShown: false }] as never);
  fakeBackend({
    'GET /me/onboarding': () => ({ body: { needsLanguage: false, needsDateOfBirth: false } }),
    'POST /users/batch': () => ({ status: 400 }),
  });
  const { result, unmount } = await renderHook(useDailyRewards, { wrapper, initialProps: false });
  await waitFor(() => expect(queryClient.getQueryState(queryKey)?.status).toBe('error'));
  // Lets outstanding effects and updates run, since an opening that must not happen gives nothing
  // to wait for.
  await act(async () => {});
  expect(result.current.isOpen).toBe(false);
  await unmount();
  queryClient.clear();
});
