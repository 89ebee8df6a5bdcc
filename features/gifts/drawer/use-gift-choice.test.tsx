/*
 * Puts a catalogue straight into the shared query client, renders the hook on it, then replaces
 * the catalogue with one that begins with another gift. Data written this way counts as fresh for
 * the hook's `staleTime`, so no request is made.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook } from '@testing-library/react-native';
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { sleep } from '@/lib/time/sleep';
import { useGiftChoice } from './use-gift-choice';

test('keeps the preselected gift when the catalogue is loaded again and begins with another one', async () => {
  const gift = (name: string, coinCost: number) => ({ _id: name, name, category: 'basic', coinCost });
  const load = (...gifts: object[]) => queryClient.setQueryData(APP_QUERY_KEYS.catalog.gifts, gifts);
  load(gift('rose', 10));
  const { result } = await renderHook(() => useGiftChoice(true), {
    wrapper: ({ children }) => <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>,
  });
  await act(async () => {
    load(gift('candy', 5), gift('rose', 10));
    // Query results reach their observers through a timer, so the hook sees the new catalogue only
    // after this pause.
    await sleep(0);
  });
  expect(result.current.gifts).toHaveLength(2);
  expect(result.current.gift?.name).toBe('rose');
  queryClient.clear();
});
