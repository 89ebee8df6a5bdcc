/*
 * Checks what `useAction` does after its request fails, using the app's query client and a mounted
 * list. The list's first load answers at once; the test holds the second one open, so the time
 * between failure and fresh data can be observed.
 */
import { QueryClientProvider, useQuery } from '@tanstack/react-query';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { useInAppToastStore } from '@/lib/alert';
import { ApiError } from '@/lib/api-client';
import { queryClient } from '@/lib/query-client';
import { later } from '@/scripts/jest/backend';
import { useAction } from './use-action';

test.each([
  [
    'whose answer was lost waits until its list tells the truth',
    new TypeError('Failed to fetch'),
    2,
    /^Network/,
  ],
  ['that was refused changes nothing', new ApiError('Not you', 403), 1, /^Not you$/],
])('an action %s', async (_, error, loads, words) => {
  // The client is shared by both cases, so a list cached by the first would leak into the second.
  queryClient.clear();
  const second = later<string>();
  const answers = [Promise.resolve('before'), second.promise];
  const load = jest.fn(() => answers.shift()!);
  const ban = jest.fn().mockRejectedValue(error);
  const { result } = await renderHook(
    () => {
      const list = useQuery({ queryKey: ['list'], queryFn: load });
      return { list, action: useAction(ban, { changes: [['list']] }) };
    },
    { wrapper: ({ children }) => <QueryClientProvider client={queryClient}>{children}</QueryClientProvider> },
  );
  await waitFor(() => expect(result.current.list.data).toBe('before'));
  await act(async () => {
    // Two presses in a row: the second must be dropped while the first is under way.
    void result.current.action.run();
    void result.current.action.run();
  });
  expect(ban).toHaveBeenCalledTimes(1);
  expect(load).toHaveBeenCalledTimes(loads);
  expect(useInAppToastStore.getState().currentToast?.body).toMatch(words);
  // Two loads mean that the list is still being read again, which keeps the action busy; a refusal
  // frees it at once.
  expect(result.current.action.busy).toBe(loads === 2);
  await act(async () => second.give('after'));
  expect(result.current.action.busy).toBe(false);
});
