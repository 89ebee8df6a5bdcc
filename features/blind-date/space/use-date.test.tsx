/*
 * Renders `useDate` with the app's own query client and a fake backend, and checks when it leaves
 * the date by looking at `router.dismissTo`.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook } from '@testing-library/react-native';
import { router } from 'expo-router';
import type { PropsWithChildren } from 'react';
import { emitBlindDateEvent } from '@/lib/event-buses';
import { queryClient } from '@/lib/query-client';
import { fakeBackend } from '@/scripts/jest/backend';
import { settle } from '@/scripts/jest/waiting';
import { useDate } from './use-date';

// Both tests share this one mock, so the second has to clear the call left by the first.
jest.mock('expo-router', () => ({ router: { dismissTo: jest.fn() } }));
jest.mock('@/ui/use-active', () => ({ useScreenFocus: () => true }));

// The client's clean-up timers would keep Jest running.
afterAll(() => queryClient.clear());

const wrapper = ({ children }: PropsWithChildren) => (
  <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>
);

test('stays open after the partner has left while the user writes a report', async () => {
  fakeBackend({ 'POST /blind-date/d1/token': () => ({ body: {} }) });
  const { rerender } = await renderHook((isReporting: boolean) => useDate('d1', isReporting), {
    initialProps: true,
    wrapper,
  });
  await act(async () => {
    emitBlindDateEvent({ type: 'BLIND_DATE_ENDED', sessionId: 'd1' });
    await settle();
  });
  expect(router.dismissTo).not.toHaveBeenCalled();
  // No second event is sent: the hook has to remember that the date has ended and leave once the
  // report is closed.
  await rerender(false);
  expect(router.dismissTo).toHaveBeenCalledWith('/blind-date');
});

test('stays open while the server has no voices: the two can still write', async () => {
  jest.mocked(router.dismissTo).mockClear();
  fakeBackend({
    'POST /blind-date/d2/token': () => ({ status: 400, body: { code: 'VOICE_UNAVAILABLE' } }),
  });
  await renderHook(() => useDate('d2', false), { wrapper });
  // Gives the refused token request time to arrive; without it, the check below would pass before
  // anything had happened.
  await act(settle);
  expect(router.dismissTo).not.toHaveBeenCalled();
});
