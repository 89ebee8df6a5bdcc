import { later } from '@/scripts/jest/backend';
import { useAuthStore } from '@/store/auth.store';
import { ApiError } from './api/client';
import { dedupeInflight, shouldRetryQuery } from './query-client';

test.each([
  [new TypeError('Network request failed'), true],
  [new ApiError('Slow', 408, 'TIMEOUT'), true],
  [new ApiError('Busy', 429), true],
  [new ApiError('Broken', 503), true],
  [new ApiError('Missing', 404), false],
  [new ApiError('Request cancelled', 0, 'CANCELLED'), false],
])('%s is tried again: %s', (error, expected) => {
  expect(shouldRetryQuery(2, error)).toBe(expected);
  expect(shouldRetryQuery(3, error)).toBe(false);
});

test('work under way is shared by its key and user, and runs again once it is settled', async () => {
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
