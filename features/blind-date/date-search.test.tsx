import { QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook } from '@testing-library/react-native';
import { useMatchingStore } from '@/features/matching/matching.store';
import { queryClient } from '@/lib/query-client';
import { fakeBackend } from '@/scripts/jest/backend';
import { settle } from '@/scripts/jest/waiting';
import { useDateOfferStore } from './date-offer.store';
import { useDateSearch } from './hub/use-date-search';

// Its clean-up timers would keep the test running.
afterAll(() => queryClient.clear());

test.each([
  ['goes on while nobody is found', false, true],
  ['is over when a partner was offered before the server had answered', true, false],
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
  const { result } = await renderHook(useDateSearch, {
    wrapper: ({ children }) => <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>,
  });
  await act(async () => {
    result.current.join();
    await settle();
  });
  expect(result.current.isSearching).toBe(isSearching);
});
