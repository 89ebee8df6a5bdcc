import { QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { queryClient } from '@/lib/query-client';
import { fakeBackend, later, type Reply } from '@/scripts/jest/backend';
import { reloadExploreRooms, useExploreRooms } from './use-explore-rooms';

const wrapper = ({ children }: PropsWithChildren) => (
  <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>
);
const page = (_id: string, nextCursor: string | null) => () => ({
  body: { rooms: [{ _id, roomName: _id, maxSeats: 8 }], nextCursor },
});

afterEach(() => queryClient.clear());

const first = 'GET /discovery/rooms?inPk=true&region=IN&limit=20';
const pages = {
  [first]: page('a', 'x y'),
  'GET /discovery/rooms?inPk=true&region=IN&cursor=x+y&limit=20': page('b', 'z'),
  'GET /discovery/rooms?inPk=true&region=IN&cursor=z&limit=20': page('c', null),
};

async function openList() {
  const { result, unmount } = await renderHook(() => useExploreRooms('IN', 'pk'), { wrapper });
  const shows = (...ids: string[]) =>
    waitFor(() => expect(result.current.rooms?.map(({ _id }) => _id)).toEqual(ids));
  await shows('a');
  return { shows, unmount, loadMore: () => act(() => result.current.loadMore()) };
}

test('reloads a long list with one request, and loads further pages after that', async () => {
  const backend = fakeBackend(pages);
  const { shows, loadMore, unmount } = await openList();
  await loadMore();
  await loadMore();
  await shows('a', 'b', 'c');
  await loadMore();
  expect(backend.calls).toHaveLength(3);

  await act(async () => reloadExploreRooms('IN', 'pk'));
  await shows('a');
  await waitFor(() => expect(queryClient.isFetching()).toBe(0));
  expect(backend.calls).toHaveLength(4);
  await loadMore();
  await shows('a', 'b');
  await unmount();
});

test('loads the next page when the user reaches the end during a refresh', async () => {
  fakeBackend(pages);
  const { shows, loadMore, unmount } = await openList();
  const renewed = later<Reply>();
  fakeBackend({ ...pages, [first]: () => renewed.promise });
  await act(async () => {
    reloadExploreRooms('IN', 'pk');
    // React Query notifies the hook in the next task.
    await new Promise((resolve) => setTimeout(resolve));
  });
  await loadMore();
  await shows('a', 'b');
  renewed.give({ status: 403 });
  await unmount();
});

test('skips a page that the server has filtered until it was empty', async () => {
  fakeBackend({ ...pages, [first]: () => ({ body: { rooms: [], nextCursor: 'x y' } }) });
  const { result, unmount } = await renderHook(() => useExploreRooms('IN', 'pk'), { wrapper });
  await waitFor(() => expect(result.current.rooms?.map(({ _id }) => _id)).toEqual(['b']));
  await unmount();
});
