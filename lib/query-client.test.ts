import { focusManager, QueryObserver } from '@tanstack/react-query';
import { later } from '@/scripts/jest/backend';
import { useAuthStore } from '@/store/auth.store';
import { ApiError } from './api/client';
import { dedupeInflight, queryClient, queryRetries, shouldRetryQuery } from './query-client';

test.each([
  [new TypeError('Network request failed'), true],
  [new ApiError('Slow', 408, 'TIMEOUT'), true],
  [new ApiError('Busy', 429), true],
  [new ApiError('Broken', 503), true],
  [new ApiError('Missing', 404), false],
  [new ApiError('Request cancelled', 0, 'CANCELLED'), false],
])('retries after %s: %s', (error, expected) => {
  expect(shouldRetryQuery(2, error)).toBe(expected);
  expect(shouldRetryQuery(3, error)).toBe(false);
});

test.each([
  ['5', true, 5_000],
  [new Date(Date.now() + 6_000).toUTCString(), true, 4_000],
  ['120', false, 120_000],
  ['soon', true, 0],
])('waits as long as "Retry-After: %s" asks, or does not retry', (retryAfter, isRetried, minDelayMs) => {
  const error = new ApiError(
    'Busy',
    503,
    undefined,
    undefined,
    undefined,
    undefined,
    undefined,
    new Headers({ 'Retry-After': retryAfter }),
  );
  expect(queryRetries.retry(0, error)).toBe(isRetried);
  expect(queryRetries.retryDelay(0, error)).toBeGreaterThan(minDelayMs);
});

test('shares running work by key and user, and starts again when it has ended', async () => {
  const runs: ReturnType<typeof later<string>>[] = [];
  const start = () => {
    const run = later<string>();
    runs.push(run);
    return run.promise;
  };
  const ask = () => dedupeInflight('getRoom:1', start);

  const first = [ask(), ask()];
  useAuthStore.setState({ userId: 'ravi' });
  const ravis = ask();
  expect(runs).toHaveLength(2);
  runs[0]!.give('for nobody');
  runs[1]!.give('for ravi');
  expect(await Promise.all([...first, ravis])).toEqual(['for nobody', 'for nobody', 'for ravi']);

  ask();
  expect(runs).toHaveLength(3);
});

test('reloads old data after the clock of the phone was set back by a day', () => {
  jest.useFakeTimers();
  const load = jest.fn(async () => ['Sunset Lounge']);
  queryClient.setQueryData(['rooms'], []);
  const stop = new QueryObserver(queryClient, {
    queryKey: ['rooms'],
    queryFn: load,
    staleTime: 5_000,
    refetchOnWindowFocus: false,
  }).subscribe(() => {});
  focusManager.setFocused(false);
  jest.setSystemTime(Date.now() - 86_400_000);
  focusManager.setFocused(true);
  stop();
  jest.useRealTimers();
  expect(load).toHaveBeenCalledTimes(1);
});
