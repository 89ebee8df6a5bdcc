import { QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { queryClient } from '@/lib/query-client';
import { fakeBackend } from '@/scripts/jest/backend';
import { reloadExploreRooms, useExploreRooms } from './use-explore-rooms';

const wrapper = ({ children }: PropsWithChildren) => (
  <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>
);
const page = (_id: string, nextCursor: string | null) => () => ({
  body: { rooms: [{ _id, roomName: _id, maxSeats: 8 }], nextCursor },
});

afterEach(() => queryClient.clear());

test('a long list is loaded anew with one request, and goes on from there', async () => {
  const backend = fakeBackend({
    'GET /discovery/rooms?inPk=true&region=IN&limit=20': page('a', 'x y'),
    'GET /discovery/rooms?inPk=true&region=IN&cursor=x+y&limit=20': page('b', 'z'),
    'GET /discovery/rooms?inPk=true&region=IN&cursor=z&limit=20': page('c', null),
  });
  const { result, unmount } = await renderHook(() => useExploreRooms('IN', 'pk'), { wrapper });
  const shown = () => result.current.data?.map(({ _id }) => _id);
  await waitFor(() => expect(shown()).toEqual(['a']));
  await act(() => result.current.fetchNextPage());
  await act(() => result.current.fetchNextPage());
  await waitFor(() => expect(shown()).toEqual(['a', 'b', 'c']));
  expect(result.current.hasNextPage).toBe(false);

  await act(async () => reloadExploreRooms('IN', 'pk'));
  await waitFor(() => expect(result.current.isFetching).toBe(false));
  expect(shown()).toEqual(['a']);
  expect(result.current.hasNextPage).toBe(true);
  expect(backend.calls).toHaveLength(4);
  await unmount();
});
