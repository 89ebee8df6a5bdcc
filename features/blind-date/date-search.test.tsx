import { QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { useMatchingStore } from '@/features/matching/matching.store';
import { queryClient } from '@/lib/query-client';
import { fakeBackend } from '@/scripts/jest/backend';
import { settle, until } from '@/scripts/jest/waiting';
import { useDateOfferStore } from './date-offer.store';
import { useDateSearch } from './hub/use-date-search';

// The client's clean-up timers would keep Jest running.
afterAll(() => queryClient.clear());

const wrapper = ({ children }: PropsWithChildren) => (
  <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>
);

test.each([
  ['goes on while nobody is found', false, true],
  ['ends if a partner is offered before the response to the search arrives', true, false],
])('a search %s', async (_, isOffered, isSearching) => {
  useMatchingStore.getState().reset();
  useDateOfferStore.getState().close();
  fakeBackend({
    'GET /blind-date/state': () => ({ body: { inQueue: false } }),
    'GET /blind-date/history': () => ({ body: { items: [] } }),
    'POST /blind-date/queue/join': () => {
      if (isOffered) useDateOfferStore.getState().offer('d1');
      return { body: {} };
    },
  });
  const { result } = await renderHook(useDateSearch, { wrapper });
  await act(async () => {
    result.current.join();
    await settle();
  });
  expect(result.current.isSearching).toBe(isSearching);
});

test('a search ends when the server has dropped it', async () => {
  queryClient.clear();
  let inQueue = true;
  fakeBackend({
    'GET /blind-date/state': () => ({ body: { inQueue } }),
    'GET /blind-date/history': () => ({ body: { items: [] } }),
  });
  useMatchingStore.getState().setActiveMatching({ kind: 'blind_date', joinedAt: 0 });
  const { result } = await renderHook(useDateSearch, { wrapper });
  await act(() => until(() => !result.current.isLoading));
  inQueue = false;
  // The heartbeat does this.
  await act(() => useMatchingStore.getState().clearActiveMatching());
  await act(() => until(() => !result.current.isSearching));
});

test.each([
  ['can be opened again after a restart', null, true],
  ['is not offered to a user who has left it', 'd1', false],
])('a date that is still running on the server %s', async (_, leftId, leadsBack) => {
  useDateOfferStore.setState({ leftId });
  queryClient.clear();
  fakeBackend({
    'GET /blind-date/state': () => ({ body: { inQueue: false, sessionId: 'd1' } }),
    'GET /blind-date/history': () => ({ body: { items: [] } }),
  });
  const { result } = await renderHook(useDateSearch, { wrapper });
  await act(() => until(() => !result.current.isLoading));
  expect(result.current.goBack !== undefined).toBe(leadsBack);
});
