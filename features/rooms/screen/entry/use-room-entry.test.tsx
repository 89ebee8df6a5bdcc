/*
 * Enters a room through the hook with a faked server response, leaves it through the store, and
 * checks that its snapshot is gone from the query cache.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { fakeBackend } from '@/scripts/jest/backend';
import { settle } from '@/scripts/jest/waiting';
import { useRoomStore } from '@/store/room.store';
import { LeavingState } from '../leaving/leaving-state';
import { useRoomEntry } from './use-room-entry';

// The client's clean-up timers would keep the test process running.
afterAll(() => queryClient.clear());

/**
 * Uses the app's own client, since the last check reads that same cache.
 */
const wrapper = ({ children }: PropsWithChildren) => (
  <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>
);

test("removes the cached room when the user leaves, so that it can't let them in again", async () => {
  const room = { _id: 'r1', roomName: 'Room', ownerId: 'asha', maxSeats: 0, seatsArray: [] };
  fakeBackend({ 'GET /rooms/r1': () => ({ body: room }) });
  const leavingState = new LeavingState();
  const { unmount } = await renderHook(
    () => useRoomEntry({ roomId: 'r1', pin: null, isFocused: true, hasDrawn: true, leavingState }),
    {
      wrapper,
    },
  );
  const store = useRoomStore.getState;
  // Makes sure that the user was in the room; otherwise the final check could pass without
  // anything having been cached.
  await waitFor(() => expect(store().room?._id).toBe('r1'));
  await act(async () => {
    // Marked as left first: nextJoinStep answers 'stay-out' for the room in exitedRoomId.
    store().setExitedRoomId('r1');
    store().leaveRoom();
    await settle();
  });
  await unmount();
  expect(queryClient.getQueryData(APP_QUERY_KEYS.room.detail('r1'))).toBeUndefined();
});
