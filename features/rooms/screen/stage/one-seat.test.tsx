// Full rooms must stay fast, so a change of one seat may render only that seat.

import { QueryClientProvider } from '@tanstack/react-query';
import { act, render } from '@testing-library/react-native';
import { useIdentityCacheStore } from '@/features/users/identity-cache.store';
import { queryClient } from '@/lib/query-client';
import type { RoomSnapshot } from '@/shared/wire/room';
import { useRoomStore } from '@/store/room.store';
import { SeatStage } from './seat-stage';

/**
 * Seat indexes in the order they render. The mock below records `RoomSeat` alone, so renders of
 * the components around it don't count.
 */
const drawn: number[] = [];
jest.mock('../../seats/room-seat', () => ({
  RoomSeat: ({ seatIndex }: { seatIndex: number }) => {
    drawn.push(seatIndex);
    return null;
  },
}));

const ROOM = 'room';
/**
 * Fifteen people and one free seat, the last, which the lock case changes.
 */
const seatsArray = Array.from({ length: 16 }, (_, seatIndex) => ({
  seatIndex,
  userId: seatIndex === 15 ? null : `user-${seatIndex}`,
  isMuted: false,
  isLocked: false,
  micWave: null,
  micMuted: false,
}));
const snapshot: RoomSnapshot = {
  _id: ROOM,
  roomName: 'Full house',
  photoUrl: null,
  ownerId: 'user-0',
  maxSeats: 16,
  seatsArray,
  currentSeq: 1,
  seatVersion: 1,
};
const press = () => {};

/**
 * Subscribes to the room and the identities, so a store change reaches `SeatStage` through new
 * props. With fixed props, the lock case would change nothing.
 */
function Stage() {
  const room = useRoomStore((s) => s.room);
  const identityByUserId = useIdentityCacheStore((s) => s.usersById);
  if (!room) return null;
  return (
    <SeatStage
      room={room}
      roomId={ROOM}
      myUserId="user-0"
      identityByUserId={identityByUserId}
      isMyAnonymous={false}
      isModerator={false}
      isFocused={false}
      width={390}
      height={450}
      onPressSeat={press}
    />
  );
}

// Each row has a title, a store change and the exact seats that may render. The lock's version 2
// follows the snapshot's `seatVersion` of 1. A chat line belongs to no seat, so it expects an
// empty list.
test.each<[string, () => void, number[]]>([
  ['somebody speaks', () => useRoomStore.getState().setSpeakingUser('user-3', true), [3]],
  ['somebody reacts', () => useRoomStore.getState().setSeatReaction('user-4', 'emojis/smile'), [4]],
  [
    'a seat is locked',
    () =>
      useRoomStore.getState().applyRoomEvent({
        type: 'SEAT_DELTA',
        roomId: ROOM,
        payload: { ...seatsArray[15], isLocked: true, version: 2 },
      }),
    [15],
  ],
  [
    'somebody writes',
    () =>
      useRoomStore.getState().appendChatMessage({ id: 'l', userId: 'user-5', userName: 'Five', text: 'Hi' }),
    [],
  ],
])('renders only the affected seats when %s', async (_, happen, seats) => {
  useRoomStore.getState().setActiveRoom({ activeRoomId: ROOM, roomName: 'Full house' });
  useRoomStore.getState().setRoom(snapshot, 'user-0');
  const { unmount } = await render(
    <QueryClientProvider client={queryClient}>
      <Stage />
    </QueryClientProvider>,
  );
  // Proves that the mock sees all the seats, the free one included. Without this, the empty list
  // expected for a chat line could pass for the wrong reason.
  expect(new Set(drawn).size).toBe(16);
  drawn.length = 0;
  await act(async () => happen());
  // Compares the array and not a set, so even a second render of the right seat fails.
  expect(drawn).toEqual(seats);
  await unmount();
  // The array, the store and the query client are shared by all rows of the table, so each is
  // reset before the next.
  drawn.length = 0;
  useRoomStore.getState().leaveRoom();
  queryClient.clear();
});
