import { act, fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react-native';
import { useEffect as mockEffect } from 'react';
import { AppState } from 'react-native';
import { getMyRoom } from '@/features/rooms/api';
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { fakeBackend } from '@/scripts/jest/backend';
import { exploreQuery } from '../first-rooms';
import { RoomCard } from '../room-card';
import { useReloadOnReturn } from './use-reload-on-return';

jest.mock('expo-router', () => ({ useFocusEffect: (effect: () => void) => mockEffect(effect, [effect]) }));

const returnToForeground = () =>
  act(async () => {
    for (const [, listener] of jest.mocked(AppState.addEventListener).mock.calls) listener('active');
  });

test('reloads when the user returns, but not while a card asks for a PIN', async () => {
  const backend = fakeBackend({
    'GET /rooms/mine': () => ({ body: { room: null } }),
    'GET /rooms/r1': () => ({ status: 403, body: { code: 'INVALID_PASSWORD' } }),
  });
  const loads = () => backend.callsOf('GET /rooms/mine').length;
  await queryClient.fetchQuery({ queryKey: APP_QUERY_KEYS.rooms.own, queryFn: getMyRoom });
  const list = await renderHook(() => useReloadOnReturn('explore', 'ALL', 'all'));
  await waitFor(() => expect(loads()).toBe(2));

  const room = { _id: 'r1', roomName: 'Den', description: 'Locked', maxSeats: 8, hasPassword: true };
  await render(<RoomCard room={room} onPressRoom={jest.fn()} />);
  await fireEvent.press(screen.getByText('Locked'));
  await screen.findByLabelText('4-digit PIN');
  await returnToForeground();
  expect(loads()).toBe(2);

  await fireEvent.press(screen.getByText('Cancel'));
  await returnToForeground();
  await waitFor(() => expect(loads()).toBe(3));
  await list.unmount();
  queryClient.clear();
});

test('keeps all pages of rooms when the user selects another tab: "Mine" finds friends in them', async () => {
  jest.useFakeTimers();
  fakeBackend({});
  const { queryKey } = exploreQuery('ALL', 'all');
  const { rerender, unmount } = await renderHook(
    ({ tab }: { tab: 'explore' | 'mine' }) => useReloadOnReturn(tab, 'ALL', 'all'),
    { initialProps: { tab: 'explore' } },
  );
  await act(() => jest.advanceTimersByTimeAsync(5_000));
  const pages = { pages: [{ items: [] }, { items: [] }], pageParams: [null, 'next'] };
  queryClient.setQueryData<unknown>(queryKey, pages, { updatedAt: 1 });
  await rerender({ tab: 'mine' });
  await act(() => jest.advanceTimersByTimeAsync(5_000));
  expect(queryClient.getQueryData(queryKey)).toEqual(pages);
  await unmount();
  queryClient.clear();
  jest.useRealTimers();
});
