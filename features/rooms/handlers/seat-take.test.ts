// Responses may arrive out of order. The user's latest change of seats must win.
import { useDialogStore } from '@/lib/alert';
import { queryClient } from '@/lib/query-client';
import { fakeBackend, later, type Reply } from '@/scripts/jest/backend';
import { settle } from '@/scripts/jest/waiting';
import type { RoomSnapshot } from '@/shared/wire/room';
import { useAuthStore } from '@/store/auth.store';
import { useRoomStore } from '@/store/room.store';
import { acceptSeatInvitation, declineSeatInvitation } from './accept-invitation';
import { standUp, takeSeatAtOnce } from './seat-take';

/**
 * Jest moves jest.mock above the other code and lets its factory use outside variables only if
 * their names begin with 'mock'. The value is read at each call, so a test can change it.
 */
const mockPhone = { isMicrophoneAllowed: true };
jest.mock('@/lib/permissions', () => ({
  ensureMicrophonePermission: async () => mockPhone.isMicrophoneAllowed,
}));

/**
 * The position of an argument is the index of the seat: snapshot(null, 'me') has seat 0 empty and
 * 'me' on seat 1.
 */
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
 * Calls takeSeatAtOnce without anything to wait for, so that two requests can overlap.
 */
const sit = (seatIndex: number) => takeSeatAtOnce({ roomId: 'r1', seatIndex });

beforeEach(() => {
  useDialogStore.getState().dismissDialog();
  useAuthStore.setState({ userId: 'me' });
  // Leaving first drops the seat and the microphone state of the previous test. The room is then
  // entered anew with four empty seats.
  store().leaveRoom();
  store().setActiveRoom({ activeRoomId: 'r1', roomName: 'Room' });
  store().setRoom(snapshot(null, null, null, null), 'me');
});
// Done here and not at the end of a test, so that it also happens after a failure.
afterEach(() => jest.useRealTimers());
// Cached queries can hold timers that would keep Jest from ending.
afterAll(() => queryClient.clear());

/**
 * A refusal is an answer: the server has decided. With lost, below, nobody knows whether the
 * request was carried out.
 */
const refused: Reply = { status: 409, body: { code: 'SEAT_OCCUPIED', message: 'Somebody was faster.' } };
const lost = () => Promise.reject(new TypeError('Failed to fetch'));

describe('a seat request that a later one has replaced', () => {
  function takeTwice() {
    const older = later<Reply>();
    const newer = later<Reply>();
    fakeBackend({
      'POST /rooms/r1/seats/1/take': () => older.promise,
      'POST /rooms/r1/seats/2/take': () => newer.promise,
    });
    const first = sit(1);
    // The seat is shown as taken before the server has said anything, and the second request moves
    // the user on just as early.
    expect(who()).toEqual([null, 'me', null, null]);
    const second = sit(2);
    expect(who()).toEqual([null, null, 'me', null]);
    return { older, newer, first, second };
  }

  it.each([
    ['answer', { body: snapshot(null, 'me', null, 'ravi') }],
    ['refusal', refused],
  ])('changes nothing when its %s arrives late', async (_, reply) => {
    const { older, newer, first, second } = takeTwice();
    older.give(reply);
    await first;
    // The older answer has ravi on seat 3. That he is missing here proves that the whole snapshot
    // was ignored, not only the user's own seat.
    expect([who(), dialog()]).toEqual([[null, null, 'me', null], null]);
    newer.give({ body: snapshot(null, null, 'me', 'ravi') });
    await second;
    expect(who()).toEqual([null, null, 'me', 'ravi']);
  });

  it('leaves it to the later request to report a refusal', async () => {
    const { older, newer, first, second } = takeTwice();
    // The latest request is refused, so its seat has to be given up again.
    newer.give(refused);
    await second;
    // A different text, so that the last check can tell which of the two refusals was shown.
    older.give({ ...refused, body: { message: 'Too late.' } });
    await first;
    expect(who()?.[2]).toBeNull();
    expect(dialog()).toMatchObject({ title: 'Seat Error', message: 'Somebody was faster.' });
  });
});

it("keeps the other seats if the server's answer lacks them", async () => {
  store().setRoom(snapshot('asha', null, 'ravi', null), 'me');
  // This answer has no seatsArray. Replacing the room with it would wipe asha and ravi from their
  // seats.
  fakeBackend({ 'POST /rooms/r1/seats/1/take': () => ({ body: { _id: 'r1', seatIndex: 1 } }) });
  await sit(1);
  expect(who()).toEqual(['asha', 'me', 'ravi', null]);
});

it.each([
  ['the first open seat', [1], 2],
  ['a locked seat if nothing else is free', [1, 2, 3], 1],
])('an accepted invitation without a seat leads to %s', (_, locked, seatIndex) => {
  fakeBackend({});
  const room = snapshot('asha', null, null, null);
  // Seat 0 is asha's. With seat 1 locked the search ends at 2. With 1 to 3 locked there is no open
  // seat left, and the first locked one is used.
  for (const index of locked) room.seatsArray[index]!.isLocked = true;
  // Not awaited: the chosen seat must be in the store at once, before any reply.
  void acceptSeatInvitation(room, 'me', null);
  expect(store().seatIndex).toBe(seatIndex);
});

it('declining an invitation that was just accepted frees the seat, and mutes the microphone', async () => {
  const taken = later<Reply>();
  const backend = fakeBackend({
    'POST /rooms/r1/seats/1/take': () => taken.promise,
    'POST /rooms/r1/seats/leave': () => ({}),
  });
  // Accepting and declining need little more here than the room the invitation is for, hence the
  // cast.
  store().setSeatInvitation({ roomId: 'r1' } as never);
  const accepting = acceptSeatInvitation(store().room as RoomSnapshot, 'me', 1);
  // Accepting seats the user and opens the microphone before the server has answered.
  expect(store()).toMatchObject({ isSeated: true, isMicMuted: false });
  await settle();
  // Nobody has seen the user sit down, so the host invites them again.
  store().setSeatInvitation({ roomId: 'r1' } as never);
  // The take is still running. The screen must follow at once, while the request to leave has to
  // wait.
  declineSeatInvitation('r1');
  expect(store()).toMatchObject({ isSeated: false, isMicMuted: true, seatInvitation: null });
  await settle();
  // The server has to give the seat first. Otherwise, it would seat the user after all.
  expect(backend.calls.map(({ path }) => path)).toEqual(['/rooms/r1/seats/1/take']);
  // This late answer still has the user on seat 1. It may release the waiting request to leave,
  // but must not seat them again.
  taken.give({ body: snapshot(null, 'me', null, null) });
  await accepting;
  await settle();
  expect(backend.callsOf('POST /rooms/r1/seats/leave')).toHaveLength(1);
  expect(store().isSeated).toBe(false);
});

it('checks the seat after a lost response, and reports no error if it was taken', async () => {
  // setImmediate stays real, so that whatever waits by it goes on without the clock being moved.
  jest.useFakeTimers({ doNotFake: ['setImmediate'] });
  const backend = fakeBackend({
    'POST /rooms/r1/seats/1/take': lost,
    'GET /rooms/r1': () => ({ body: snapshot(null, 'me', null, 'ravi') }),
  });
  const sitting = sit(1);
  // Leaves time for the pause before the seat is checked.
  await jest.advanceTimersByTimeAsync(5_000);
  await sitting;
  // Ravi appears only in the reply to GET, so the state of the room really came from that check.
  expect([who(), dialog()]).toEqual([[null, 'me', null, 'ravi'], null]);
  // The lost request must not be sent a second time.
  expect(backend.callsOf('POST /rooms/r1/seats/1/take')).toHaveLength(1);
});

it('does not check the seat in a room that the user has left, because the stored PIN is for the next one', async () => {
  jest.useFakeTimers({ doNotFake: ['setImmediate'] });
  const backend = fakeBackend({ 'POST /rooms/r1/seats/1/take': lost, 'GET /rooms/r1': () => refused });
  const sitting = sit(1);
  await jest.advanceTimersByTimeAsync(100);
  // The response is lost, and the user changes rooms before the check is due.
  store().setActiveRoom({ activeRoomId: 'r2', roomName: 'Next' });
  // A full minute, so that a check that is merely late would be noticed too.
  await jest.advanceTimersByTimeAsync(60_000);
  await sitting;
  expect(backend.callsOf('GET /rooms/r1')).toHaveLength(0);
});

it('keeps the microphone off if permission was refused, so that connecting voice does not ask again', async () => {
  mockPhone.isMicrophoneAllowed = false;
  fakeBackend({ 'POST /rooms/r1/seats/1/take': () => ({ body: snapshot(null, 'me', null, null) }) });
  await sit(1);
  // Set back before the expectation, because a failure there would otherwise leave the permission
  // refused for the tests that follow.
  mockPhone.isMicrophoneAllowed = true;
  // Without the permission the user still gets the seat, but stays muted.
  expect(store()).toMatchObject({ isSeated: true, isMicMuted: true });
});

describe('standing up', () => {
  it('is not undone by the late response of a seat request', async () => {
    const taken = later<Reply>();
    fakeBackend({
      'POST /rooms/r1/seats/1/take': () => taken.promise,
      'POST /rooms/r1/seats/leave': () => ({}),
    });
    const sitting = sit(1);
    // Standing up begins while the take is unanswered. The answer then still lists the user on
    // seat 1, and must be ignored.
    const standing = standUp('r1');
    taken.give({ body: snapshot(null, 'me', null, null) });
    await Promise.all([sitting, standing]);
    expect([who(), store().isSeated, store().isMicMuted]).toEqual([[null, null, null, null], false, true]);
  });

  it('does not take away the next seat when it is refused late', async () => {
    const left = later<Reply>();
    fakeBackend({
      'POST /rooms/r1/seats/1/take': () => ({ body: snapshot(null, 'me', null, null) }),
      'POST /rooms/r1/seats/2/take': () => ({ body: snapshot(null, null, 'me', null) }),
      'POST /rooms/r1/seats/leave': () => left.promise,
    });
    await sit(1);
    // The request to leave seat 1 stays open while the user takes seat 2.
    const standing = standUp('r1');
    await sit(2);
    // Undoing the departure now would put the user back on seat 1, although they have moved on.
    left.give(refused);
    await standing;
    expect([who(), store().seatIndex]).toEqual([[null, null, 'me', null], 2]);
  });

  it('frees the seat at once without a network, and retries until the server answers', async () => {
    jest.useFakeTimers({ doNotFake: ['setImmediate'] });
    // Two failures, then success. A fourth request would find the list empty and throw.
    const answers = [lost, lost, () => ({})];
    const backend = fakeBackend({
      'POST /rooms/r1/seats/1/take': () => ({ body: snapshot(null, 'me', null, null) }),
      'POST /rooms/r1/seats/leave': () => answers.shift()!(),
    });
    await sit(1);
    const standing = standUp('r1');
    // Enough time for both retries and the pauses before them.
    await jest.advanceTimersByTimeAsync(10_000);
    await standing;
    expect([who()?.[1], dialog()]).toEqual([null, null]);
    expect(backend.callsOf('POST /rooms/r1/seats/leave')).toHaveLength(3);
  });
});

it('does not report a refusal to a user who has gone to another room', async () => {
  const answer = later<Reply>();
  fakeBackend({ 'POST /rooms/r1/seats/1/take': () => answer.promise });
  const sitting = sit(1);
  // The visit to r1 is over before its refusal arrives, so a dialog would appear in the wrong
  // room.
  store().setActiveRoom({ activeRoomId: 'r2', roomName: 'Next' });
  answer.give(refused);
  await sitting;
  await settle();
  expect(dialog()).toBeNull();
});
