/*
 * Checks how a user gets from one room to another: which request wins, when the old room is left,
 * what a refusal shows and which route is opened. The tests run against the real room store, while
 * the router and the room request are mocked and time is simulated. Each test starts in room A,
 * away from its screen. Messages to the room are collected in one list, so their number and order
 * can be compared.
 */
import { forgetPlayed, notePlayed } from '@/features/table-games/table-deeds';
import { useDialogStore, useInAppToastStore } from '@/lib/alert';
import { ApiError } from '@/lib/api/client';
import { queryClient } from '@/lib/query-client';
import { provideRoomServices } from '@/lib/room-services';
import { registerActiveVoiceDisconnect, teardownRoom } from '@/lib/room-teardown';
import { connectSession, session } from '@/lib/session';
import { fakeBackend } from '@/scripts/jest/backend';
import type { RoomSnapshot } from '@/shared/wire/room';
import { initialRoomState } from '@/store/room/state';
import { useRoomStore } from '@/store/room.store';
import { enterFromAnother, openRoom, registerRoomScreen } from './open-room';

const mockRouter = {
  push: jest.fn(),
  replace: jest.fn(),
  navigate: jest.fn(),
  dismissAll: jest.fn(),
  dismissTo: jest.fn(),
};
// The factory may run before `mockRouter` has its value, so a getter reads it only when the router
// is used.
jest.mock('expo-router', () => ({
  get router() {
    return mockRouter;
  },
}));
const mockGetRoom = jest.fn();
// The wrapper looks up `mockGetRoom` at each call, for the same reason.
jest.mock('@/features/rooms/api', () => ({ getRoom: (...input: unknown[]) => mockGetRoom(...input) }));

const store = useRoomStore.getState;
const leaveSeat = jest.fn(async () => {});
/**
 * Shared by the room's sender and, in one test, the voice connection, which makes their order
 * visible.
 */
const sent: object[] = [];
/** Servers may send more than the application reads, such as a title. */
const snapshot = (id: string): Partial<RoomSnapshot> & { title: string } => ({
  _id: id,
  title: id,
  roomName: id,
  seatsArray: [],
  maxSeats: 0,
});

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  sent.length = 0;
  // Clearing the mocks forgets their calls but not what they do. Without this line, a refusal set
  // by one test would still apply in the next.
  mockGetRoom.mockImplementation(async (id: string) => snapshot(id));
  provideRoomServices({ leaveSeat });
  useDialogStore.getState().dismissDialog();
  useRoomStore.setState(initialRoomState());
  store().setActiveRoom({ activeRoomId: 'A', roomName: 'A' });
  store().setIsInRoomScreen(false);
  // `push` returns the new length, which is above zero, so the sender reports that the message was
  // sent.
  store().setSendRoomMessage((message) => sent.push(message as object) > 0);
});
afterEach(() => {
  registerActiveVoiceDisconnect(null);
  queryClient.clear();
  jest.useRealTimers();
});

test('opens the last of several requested rooms, and leaves the old one only once', async () => {
  let refuse = (_error: Error) => {};
  // Only the first request, the one for B, is left open. C gets the usual answer and overtakes it.
  mockGetRoom.mockImplementationOnce(() => new Promise((_, reject) => (refuse = reject)));
  const toB = openRoom('B');
  const toC = openRoom('C');
  expect(await toC).toBe(true);
  // B is refused after C has opened. The user no longer wants B, so its failure must not show a
  // dialog.
  refuse(new ApiError('This room is closed.', 403, 'ROOM_CLOSED'));
  expect(await toB).toBe(false);
  expect(useDialogStore.getState().currentDialog).toBeNull();
  expect(store()).toMatchObject({ activeRoomId: 'C', exitedRoomId: null, room: { _id: 'C' } });
  // Both openings start in A, but its leave message must go out a single time.
  expect(sent).toEqual([{ type: 'LEAVE_ROOM', roomId: 'A' }]);
  expect(mockRouter.push.mock.calls).toEqual([['/room/C']]);
});

test('tells a user who goes to another room during a match that the match continues', async () => {
  const match = { _id: 'm1', gameType: 'carrom', roomId: 'A', status: 'active' };
  fakeBackend({ 'GET /games/table/active': () => ({ body: { match } }) });
  notePlayed('carrom', 'm1');
  await openRoom('B');
  await jest.advanceTimersByTimeAsync(100);
  const shown = () => useInAppToastStore.getState().currentToast?.title;
  expect(shown()).toBe('You are still at a Carrom table.');
  // Removing the first toast makes sure that the second check sees a new one.
  useInAppToastStore.setState({ currentToast: null });
  // A slow room opens its screen first.
  void enterFromAnother(snapshot('C') as RoomSnapshot, null, () => true);
  await jest.advanceTimersByTimeAsync(2_000);
  expect(shown()).toBe('You are still at a Carrom table.');
  // The noted match isn't part of the room store, so resetting the store before each test wouldn't
  // remove it.
  forgetPlayed('carrom');
});

test('opens no room if the user signs out meanwhile', async () => {
  let userId: string | null = 'me';
  const before = { ...session };
  // The id is given as a function, so a change in the middle of the request is seen by whoever
  // asks next.
  connectSession({ ...before, userId: () => userId });
  // The user signs out while the request is running: the room is torn down first, and then the
  // request fails as unauthorised.
  mockGetRoom.mockImplementationOnce(async () => {
    userId = null;
    await teardownRoom();
    throw new ApiError('Sign in again', 401);
  });
  expect(await openRoom('B')).toBe(false);
  expect([store().activeRoomId, mockRouter.push.mock.calls]).toEqual([null, []]);
  connectSession(before);
});

// Some refusals get the application's own words, and a missing room reads the same as a closed
// one. The temporary one keeps the server's text, because it says how long to wait.
test.each<[string, ConstructorParameters<typeof ApiError>, string | null]>([
  ['closed', ['This room is closed.', 403, 'ROOM_CLOSED'], 'This room has been closed or does not exist.'],
  ['deleted', ['Nothing here', 404], 'This room has been closed or does not exist.'],
  ['closed to a banned user', ['No', 403, 'BANNED'], 'You have been banned from this room.'],
  [
    'owned by a user whom they have blocked',
    ['No', 403, 'BLOCKED_BY_YOU'],
    'Unblock the host to enter their room.',
  ],
  [
    'closed for some minutes after a kick',
    ['Try again in 4 min.', 403, 'KICKED_TEMP'],
    'Try again in 4 min.',
  ],
])('keeps the user in the old room if the new one is %s', async (_name, error, message) => {
  mockGetRoom.mockRejectedValue(new ApiError(...error));
  expect(await openRoom('B')).toBe(false);
  expect(useDialogStore.getState().currentDialog?.message).toBe(message);
  // Nothing was sent, so the old room wasn't left on the server either.
  expect([store().activeRoomId, sent.length]).toEqual(['A', 0]);
});

test('asks for the PIN of a locked room while the old room stays active', async () => {
  mockGetRoom.mockRejectedValue(new ApiError('Wrong password', 403));
  // A wrong password isn't a failure here: the result is true because the room's screen opens and
  // can ask for the PIN. The route carries `from`, but not the password.
  expect(await openRoom('B', { password: 12, from: 'search' })).toBe(true);
  expect(mockRouter.push).toHaveBeenCalledWith('/room/B?from=search');
  expect([store().activeRoomId, useDialogStore.getState().currentDialog]).toEqual(['A', null]);
});

test('shows the screen of a slow room while the old room stays active', async () => {
  mockGetRoom.mockImplementation(() => new Promise<never>(() => {}));
  const opening = openRoom('B');
  // The request never ends, so only the passing of time can make `openRoom` show the screen.
  await jest.advanceTimersByTimeAsync(1500);
  expect(await opening).toBe(true);
  expect([store().activeRoomId, mockRouter.push.mock.calls]).toEqual(['A', [['/room/B']]]);
});

test('enters the next room even if the old voice connection never ends', async () => {
  const never = () => new Promise<never>(() => {});
  // Giving up the seat and ending the voice connection both hang. Each may delay the next room for
  // a while, but not block it.
  leaveSeat.mockImplementation(never);
  registerActiveVoiceDisconnect(never);
  store().setSeated(true, 3);
  const opening = openRoom('B');
  await jest.advanceTimersByTimeAsync(3 * 1500);
  expect(await opening).toBe(true);
  expect(store()).toMatchObject({ activeRoomId: 'B', isSeated: false });
});

test('does not enter a room after the user has gone back from its screen', async () => {
  let isWanted = true;
  let ended = () => {};
  registerActiveVoiceDisconnect(() => new Promise<void>((resolve) => (ended = resolve)));
  const entering = enterFromAnother(snapshot('B') as RoomSnapshot, null, () => isWanted);
  // Advancing by nothing still lets waiting promises continue. This brings the entry as far as the
  // voice connection, where `ended` becomes the real resolver.
  await jest.advanceTimersByTimeAsync(0);
  isWanted = false;
  ended();
  await entering;
  // The old room has been left by then, but the new one isn't entered, so no room is active.
  expect(store().activeRoomId).toBeNull();
});

test('leaves a room after its voice connection has ended, and marks it as left', async () => {
  registerActiveVoiceDisconnect(() => sent.push({ type: 'voice ended' }));
  const leaving = teardownRoom();
  // A second call during the teardown gets the same promise, so the room is left only once.
  expect(teardownRoom()).toBe(leaving);
  await leaving;
  // `exitedRoomId` keeps the room's screen from entering it again.
  expect(store()).toMatchObject({ activeRoomId: null, exitedRoomId: 'A' });
  expect(sent).toEqual([{ type: 'voice ended' }, { type: 'LEAVE_ROOM', roomId: 'A' }]);
});

test('keeps the user out of the room that they have left, whose screen may still be open, until they choose it', async () => {
  await teardownRoom();
  await openRoom('B');
  // Opening another room doesn't lift the mark. Only choosing A itself does.
  expect(store().exitedRoomId).toBe('A');
  await openRoom('A');
  expect(store().exitedRoomId).toBeNull();
});

test('shows the active room again without sending a request', async () => {
  store().setMinimized(true);
  // The same room is registered twice, so removing one registration must still leave its screen
  // known. Only after the second is removed does the application have to open a new one.
  const unregister = [registerRoomScreen('A'), registerRoomScreen('A')];
  unregister[0]!();
  expect(await openRoom('A')).toBe(true);
  expect(mockRouter.dismissTo).toHaveBeenCalledWith('/room/A');
  unregister[1]!();
  // If navigating fails, the screen is pushed instead.
  mockRouter.navigate.mockImplementationOnce(() => {
    throw new Error('No such screen');
  });
  expect(await openRoom('A')).toBe(true);
  expect(mockRouter.push).toHaveBeenCalledWith('/room/A');
  expect(store().isMinimized).toBe(false);
  expect(mockGetRoom).not.toHaveBeenCalled();
});

test('opens a game of the active room again after it was closed', async () => {
  for (const _ of [1, 2]) {
    await openRoom('A', { autoGame: 'ludo', matchId: 't1' });
    jest.advanceTimersByTime(1_000);
  }
  // Either method may have been used for either call, so the routes of both are gathered before
  // they are compared.
  const [first, second] = [...mockRouter.navigate.mock.calls, ...mockRouter.dismissTo.mock.calls].flat();
  expect(first).toMatch(/^\/room\/A\?autoGame=ludo&matchId=t1&/);
  // The routes must differ although game and match are the same. An equal route would give the
  // open screen nothing new to react to.
  expect(second).not.toBe(first);
});

// Escaping leaves dots as they are, so these ids would act as path steps and lead to another
// route. They are turned away before any request.
test.each(['..', '.'])('rejects "%s" as a room id', async (id) => {
  expect(await openRoom(id)).toBe(false);
  expect(mockGetRoom).not.toHaveBeenCalled();
  expect(mockRouter.push).not.toHaveBeenCalled();
});
// The slashes and the question mark are escaped, so the id remains one segment and can't begin a
// query.
test('escapes the special characters of a room id in the route', async () => {
  await openRoom('a/../b?c');
  expect(mockRouter.push).toHaveBeenCalledWith('/room/a%2F..%2Fb%3Fc');
});
