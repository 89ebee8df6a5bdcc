import { QueryClientProvider, useQuery } from '@tanstack/react-query';
import { act, renderHook } from '@testing-library/react-native';
import { createElement, type PropsWithChildren } from 'react';
import { getMineEvents, ROOM_EVENT_KEYS } from '@/features/room-events/api';
import { queryClient } from '@/lib/query-client';
import { provideRoomServices } from '@/lib/room-services';
import { fakeBackend } from '@/scripts/jest/backend';
import type { RoomSnapshot } from '@/shared/wire/room';
import { useEventTimes } from './use-event-times';

jest.mock('@/lib/platform/app-state', () => ({
  currentAppState: () => 'active',
  onAppStateChange: () => () => {},
}));

const wrapper = ({ children }: PropsWithChildren) =>
  createElement(QueryClientProvider, { client: queryClient }, children);

const inMinutes = (minutes: number) => new Date(Date.now() + minutes * 60_000).toISOString();
/** Returns a function, so that the minutes count from the start of the test. */
const event = (status: string, minutesToStart: number, minutesToEnd: number) => () => ({
  id: 'e',
  roomId: 'r1',
  status,
  startsAt: inMinutes(minutesToStart),
  endsAt: inMinutes(minutesToEnd),
});

beforeEach(() => void jest.useFakeTimers({ doNotFake: ['setImmediate'] }));
afterEach(() => {
  queryClient.clear();
  jest.useRealTimers();
});

test.each<[string, { shown?: () => object; hosted?: () => object; isOwner?: boolean }, number]>([
  ['reloads the room when the next event begins', { shown: event('scheduled', 1, 60) }, 1],
  ['reloads the room when the event ends', { shown: event('live', -60, 1) }, 1],
  ['does not reload the room for a cancelled event', { shown: event('cancelled', 1, 60) }, 0],
  [
    "reloads the room when an event from the host's list begins",
    { hosted: event('scheduled', 1, 60), isOwner: true },
    1,
  ],
  [
    'does not reload the room while it already shows the running event',
    { shown: event('live', -1, 60), hosted: event('live', -1, 60), isOwner: true },
    0,
  ],
])('%s', async (_, { shown, hosted, isOwner = false }, times) => {
  fakeBackend({
    'GET /room-events/mine?tab=hosting&limit=50': () => ({ body: { items: hosted ? [hosted()] : [] } }),
  });
  const requestResync = jest.fn();
  provideRoomServices({ requestResync });
  const room = { _id: 'r1', activeEvent: shown?.() } as RoomSnapshot;
  await renderHook(() => useEventTimes({ room, roomId: 'r1', isOwner }), { wrapper });
  await act(() => jest.advanceTimersByTimeAsync(60_000));
  expect(requestResync).not.toHaveBeenCalled();
  await act(() => jest.advanceTimersByTimeAsync(10_000));
  expect(requestResync).toHaveBeenCalledTimes(times);
});

test('lets the list of events on Home reload while a guest is in the room', async () => {
  let requestCount = 0;
  fakeBackend({
    'GET /room-events/mine?tab=hosting&limit=50': () => ({ body: { items: [], count: ++requestCount } }),
  });
  const list = { queryKey: ROOM_EVENT_KEYS.mine('hosting'), queryFn: () => getMineEvents('hosting', 50) };
  await renderHook(() => useQuery({ ...list, staleTime: 60_000 }), { wrapper });
  await act(() => jest.advanceTimersByTimeAsync(100));
  const room = { _id: 'r1' } as RoomSnapshot;
  await renderHook(() => useEventTimes({ room, roomId: 'r1', isOwner: false }), { wrapper });
  expect(requestCount).toBe(1);
  void queryClient.invalidateQueries({ queryKey: ROOM_EVENT_KEYS.all });
  await act(() => jest.advanceTimersByTimeAsync(100));
  expect(requestCount).toBe(2);
});
