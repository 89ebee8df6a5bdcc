import { QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { queryClient } from '@/lib/query-client';
import { fakeBackend, later, type Reply } from '@/scripts/jest/backend';
import { useAuthStore } from '@/store/auth.store';
import { useRegion } from './use-region';

const wrapper = ({ children }: PropsWithChildren) => (
  <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>
);

test('ignores a suggested region that arrives after the rooms, and begins with it at the next start', async () => {
  useAuthStore.setState({ userId: 'asha' });
  const start = async () => {
    queryClient.clear();
    const answer = later<Reply>();
    fakeBackend({ 'GET /discovery/regions': () => answer.promise });
    const { result, unmount } = await renderHook(() => useRegion('IN'), { wrapper });
    const tell = async () => {
      await act(async () => answer.give({ body: { regions: [{ id: 'IN' }], myRegion: 'IN' } }));
      await waitFor(() => expect(result.current.regions).toHaveLength(1));
    };
    return { result, unmount, tell };
  };
  const first = await start();
  expect(first.result.current.isUndecided).toBe(true);
  await waitFor(() => expect(first.result.current.isUndecided).toBe(false), { timeout: 3_000 });
  await first.tell();
  expect(first.result.current.region).toBe('ALL');
  await first.unmount();

  const second = await start();
  expect(second.result.current).toMatchObject({ isUndecided: false, region: 'IN' });
  await second.tell();
  await second.unmount();

  // The region is remembered for each user.
  useAuthStore.setState({ userId: 'somebody else' });
  const other = await start();
  expect(other.result.current.isUndecided).toBe(true);
  await other.unmount();
});
