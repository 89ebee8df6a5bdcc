/*
 * Ends a live event as its host, with a fake backend but the real room store, to check that the
 * open room loses its banner.
 */
import { act, renderHook } from '@testing-library/react-native';
import { fakeBackend } from '@/scripts/jest/backend';
import type { RoomSnapshot } from '@/shared/wire/room';
import type { RoomEvent } from '@/shared/wire/room-event';
import { useRoomStore } from '@/store/room.store';
import { useEventActions } from './use-event-actions';

test('removes the banner from the open room when the host ends the event', async () => {
  // The sheet closes 1200 ms after success. Fake timers hold that back, so the check sees the
  // store right after the request.
  jest.useFakeTimers();
  fakeBackend({ 'POST /room-events/e1/end': () => ({}) });
  const event = { id: 'e1', status: 'live' } as RoomEvent;
  const { setActiveRoom, setRoom } = useRoomStore.getState();
  setActiveRoom({ activeRoomId: 'r1', roomName: 'Mine' });
  setRoom({ _id: 'r1', seatsArray: [], activeEvent: event } as unknown as RoomSnapshot, 'host');
  const { result, unmount } = await renderHook(() => useEventActions(event, { onClose: jest.fn() }));
  await act(() => result.current.handleCancelOrEnd());
  expect(useRoomStore.getState().room?.activeEvent).toBeNull();
  await unmount();
  useRoomStore.getState().leaveRoom();
});
