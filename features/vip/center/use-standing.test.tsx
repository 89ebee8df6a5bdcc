/*
 * Runs useStanding with the app's real query client and a fake backend. The backend reads `answer`
 * at each request, so a test changes the server's reply by assigning a new object and then causing
 * a refetch.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { queryClient } from '@/lib/query-client';
import { fakeBackend } from '@/scripts/jest/backend';
import { useStanding } from './use-standing';

let answer = { vipTier: 3, isVipActive: true, dailyClaimedToday: true };

async function open() {
  const backend = fakeBackend({ 'GET /vip/status': () => ({ body: answer }) });
  const { result } = await renderHook(() => useStanding('aristocracy'), {
    wrapper: ({ children }) => <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>,
  });
  // Each test has to start with tier 3 in `answer`, or this wait fails.
  await waitFor(() => expect(result.current.currentTier).toBe(3));
  return { result, requestCount: () => backend.calls.length };
}

// The query client is shared, so a cached status would otherwise spare the next test its first
// request.
afterEach(() => {
  queryClient.clear();
  jest.useRealTimers();
});

test("selects the user's tier until they choose another one, and again when their tier changes", async () => {
  const { result } = await open();
  const shown = [result.current.selectedTier];
  await act(async () => result.current.selectTier(6));
  shown.push(result.current.selectedTier);
  answer = { ...answer, vipTier: 4 };
  // Invalidating refetches a query in use even while its data is still fresh.
  await act(async () => queryClient.invalidateQueries({ queryKey: ['vip-status'] }));
  await waitFor(() => expect(result.current.currentTier).toBe(4));
  shown.push(result.current.selectedTier);
  expect(shown).toEqual([3, 6, 4]);
  // Restores the tier that open() waits for in the next test.
  answer = { ...answer, vipTier: 3 };
});

test('checks again whether the gold was claimed when a new day starts in India', async () => {
  // This is 23:59:30 in India, which is 5:30 ahead of UTC, so 45 seconds end 15 seconds after
  // midnight.
  jest.useFakeTimers({ now: Date.parse('2026-03-14T18:29:30Z') });
  const { requestCount } = await open();
  const before = requestCount();
  await act(async () => jest.advanceTimersByTimeAsync(45_000));
  expect(requestCount()).toBe(before + 1);
});
