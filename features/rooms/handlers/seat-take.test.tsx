// Two ways to a seat, one room: whichever take began last has the last word.
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useDialogStore } from '@/lib/alert';
import { queryClient } from '@/lib/query-client';
import { fakeBackend, later, type Reply } from '@/scripts/jest/backend';
import type { RoomSnapshot } from '@/shared/wire/room';
import { useAuthStore } from '@/store/auth.store';
import { useRoomStore } from '@/store/room.store';
import { resetRoomModals, roomModalSetters, useRoomModalsStore } from '../room-modals.store';
import { SeatActionModal } from '../seat-sheets/empty-seat-sheet';
import { type RoomInteractionsParams, useRoomInteractions } from './use-room-interactions';
import { createSeatActions, type SeatActionsParams } from './use-seat-actions';

jest.mock('@/lib/permissions', () => ({ ensureMicrophonePermission: jest.fn() }));

const snapshot = (...userIds: (string | null)[]): RoomSnapshot => ({
  _id: 'r1',
  roomName: 'Room',
  photoUrl: null,
  ownerId: 'asha',
  maxSeats: userIds.length,
  seatsArray: userIds.map((userId, seatIndex) => ({
    seatIndex,
    userId,
    isMuted: false,
    isLocked: false,
    micWave: null,
  })),
});

const store = useRoomStore.getState;
const who = () => store().room?.seatsArray.map(({ userId }) => userId);
const dialog = () => useDialogStore.getState().currentDialog;
/**
 * Both ways get the same user, the same four empty seats and the real setters of the sheet store.
 * What changes during a test is the room in the store, not this one.
 */
const mine = { room: snapshot(null, null, null, null), myUserId: 'me', ...roomModalSetters };

function TheSheet() {
  // Subscribed, so that opening and closing in the store draws the sheet again.
  const emptySeatModalIndex = useRoomModalsStore((s) => s.emptySeatModalIndex);
  const { handleTakeEmptySeat, handleCloseEmptySeatModal } = useRoomInteractions({
    ...mine,
    emptySeatModalIndex,
  } as unknown as RoomInteractionsParams);
  // Must come after the hooks, which React needs to run in the same order at each render.
  if (emptySeatModalIndex === null) return null;
  // The sheet asks for these handlers, but no test here uses them.
  const actions = { onToggleLock() {}, onToggleMute() {}, onInvite() {} };
  return (
    <SeatActionModal
      visible
      canTakeSeat
      seatIndex={emptySeatModalIndex}
      isLocked={false}
      isMuted={false}
      onTakeSeat={handleTakeEmptySeat}
      onClose={handleCloseEmptySeatModal}
      {...actions}
    />
  );
}

/**
 * Both ways have the same signature, so that the suite can run them in either order.
 */
const ways = {
  async press(seatIndex: number) {
    // With isModerator set, a press on an empty seat would lead to the sheet and not straight to a
    // take.
    const params = { ...mine, isModerator: false } as unknown as SeatActionsParams;
    // The promise is dropped with void. If act waited for it, the test would hang, because the
    // take ends only when the test gives the answer.
    await act(() => void createSeatActions({ current: params }).handleSeatPress(seatIndex));
  },
  // The sheet empties the store before it asks for the seat that the store held.
  async sheet(seatIndex: number) {
    await render(<TheSheet />);
    // The sheet is drawn first and opened through the store, so the index reaches it by the
    // subscription.
    await act(() => roomModalSetters.setEmptySeatModalIndex(seatIndex));
    await fireEvent.press(screen.getByText(/take this seat/i));
    // The sheet has closed, and the seat must still be the one that was pressed. The callers check
    // this in the room.
    expect(useRoomModalsStore.getState().activeSheet).toBeNull();
  },
};

beforeEach(() => {
  resetRoomModals();
  useDialogStore.getState().dismissDialog();
  useAuthStore.setState({ userId: 'me' });
  store().leaveRoom();
  store().setActiveRoom({ activeRoomId: 'r1', roomName: 'Room' });
  store().setRoom(mine.room, 'me');
});

// Timers of cached queries could otherwise keep Jest running.
afterAll(() => queryClient.clear());

const refused: Reply = { status: 409, body: { code: 'SEAT_OCCUPIED', message: 'Somebody was faster.' } };

describe.each([
  ['press', 'sheet'],
  ['sheet', 'press'],
] as const)('a take by %s, overtaken by one by %s', (first, second) => {
  async function takeTwice() {
    const older = later<Reply>();
    const newer = later<Reply>();
    fakeBackend({
      'POST /rooms/r1/seats/1/take': () => older.promise,
      'POST /rooms/r1/seats/2/take': () => newer.promise,
    });
    // This waits for the press alone. The take itself stays open until older or newer is answered.
    await ways[first](1);
    expect(who()).toEqual([null, 'me', null, null]);
    await ways[second](2);
    // The user has moved from seat 1 to seat 2 although neither request has an answer yet.
    expect(who()).toEqual([null, null, 'me', null]);
    return { older, newer };
  }

  it.each([
    ['answer', { body: snapshot(null, 'me', null, 'ravi') }],
    ['refusal', refused],
  ])('changes nothing with its late %s', async (_, reply) => {
    const { older, newer } = await takeTwice();
    // The async act also waits for the updates that the answer sets off, so the check below sees
    // their result.
    await act(async () => older.give(reply));
    // The older answer would have brought ravi to seat 3 and the user back to seat 1, and the
    // older refusal would have opened a dialog.
    expect([who(), dialog()]).toEqual([[null, null, 'me', null], null]);
    await act(async () => newer.give({ body: snapshot(null, null, 'me', 'ravi') }));
    expect(who()).toEqual([null, null, 'me', 'ravi']);
  });

  it('leaves the telling of a refusal to the later one', async () => {
    const { older, newer } = await takeTwice();
    await act(async () => newer.give(refused));
    // The second refusal has its own text, so the last check shows that it didn't replace the
    // first.
    await act(async () => older.give({ ...refused, body: { message: 'Too late.' } }));
    expect(who()?.[2]).toBeNull();
    expect(dialog()).toMatchObject({ title: 'Seat Error', message: 'Somebody was faster.' });
  });
});

describe('standing up', () => {
  const params = { ...mine, isModerator: false } as unknown as SeatActionsParams;
  // Goes through the handler of the screen, again without waiting for the server.
  const stand = () => act(() => void createSeatActions({ current: params }).handleLeaveSeat());

  it('outlasts the late answer of a take', async () => {
    const taken = later<Reply>();
    fakeBackend({
      'POST /rooms/r1/seats/1/take': () => taken.promise,
      'POST /rooms/r1/seats/leave': () => ({}),
    });
    await ways.press(1);
    await stand();
    // The snapshot was made before the user stood up and still has them on seat 1.
    await act(async () => taken.give({ body: snapshot(null, 'me', null, null) }));
    // The seat must be free in the room and in the user's own state, and the microphone must be
    // off.
    expect([who(), store().isSeated, store().isMicMuted]).toEqual([[null, null, null, null], false, true]);
  });

  it('that is refused late does not take the next seat away', async () => {
    const left = later<Reply>();
    fakeBackend({
      'POST /rooms/r1/seats/1/take': () => ({ body: snapshot(null, 'me', null, null) }),
      'POST /rooms/r1/seats/2/take': () => ({ body: snapshot(null, null, 'me', null) }),
      'POST /rooms/r1/seats/leave': () => left.promise,
    });
    await ways.press(1);
    await stand();
    // The user sits on seat 2 while the departure from seat 1 is unanswered.
    await ways.press(2);
    // A failed departure would normally give the old seat back. Here that would pull the user off
    // seat 2.
    await act(async () => left.give({ status: 500, body: { message: 'No' } }));
    expect([who(), store().seatIndex]).toEqual([[null, null, 'me', null], 2]);
  });
});

it('says nothing of a refusal to somebody who has gone to another room', async () => {
  const answer = later<Reply>();
  fakeBackend({ 'POST /rooms/r1/seats/1/take': () => answer.promise });
  await ways.press(1);
  // Changes the room while the take is open, so the refusal belongs to a visit that has ended.
  store().setActiveRoom({ activeRoomId: 'r2', roomName: 'Next' });
  await act(async () => answer.give(refused));
  expect(dialog()).toBeNull();
});
