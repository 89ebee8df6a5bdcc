import { useDialogStore } from '@/lib/alert';
import { ApiError } from '@/lib/api/client';
import { queryClient } from '@/lib/query-client';
import { provideRoomServices } from '@/lib/room-services';
import { registerActiveVoiceDisconnect, teardownRoom } from '@/lib/room-teardown';
import { connectSession, session } from '@/lib/session';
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
jest.mock('expo-router', () => ({
  get router() {
    return mockRouter;
  },
}));
const mockGetRoom = jest.fn();
jest.mock('@/features/rooms/api', () => ({ getRoom: (...input: unknown[]) => mockGetRoom(...input) }));

const store = useRoomStore.getState;
const leaveSeat = jest.fn(async () => {});
const sent: object[] = [];
const snapshot = (id: string): Partial<RoomSnapshot> => ({
  _id: id,
  roomName: id,
  seatsArray: [],
  maxSeats: 0,
});

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  sent.length = 0;
  mockGetRoom.mockImplementation(async (id: string) => snapshot(id));
  provideRoomServices({ leaveSeat });
  useDialogStore.getState().dismissDialog();
  useRoomStore.setState(initialRoomState());
  store().setActiveRoom({ activeRoomId: 'A', roomName: 'A' });
  store().setIsInRoomScreen(false);
  store().setSendRoomMessage((message) => sent.push(message as object) > 0);
});
afterEach(() => {
  registerActiveVoiceDisconnect(null);
  queryClient.clear();
  jest.useRealTimers();
});

test('the last room asked for is opened, and the old one is left once', async () => {
  let refuse = (_error: Error) => {};
  mockGetRoom.mockImplementationOnce(() => new Promise((_, reject) => (refuse = reject)));
  const toB = openRoom('B');
  const toC = openRoom('C');
  expect(await toC).toBe(true);
  refuse(new ApiError('This room is closed.', 403, 'ROOM_CLOSED'));
  expect(await toB).toBe(false);
  expect(useDialogStore.getState().currentDialog).toBeNull();
  expect(store()).toMatchObject({ activeRoomId: 'C', exitedRoomId: null, room: { _id: 'C' } });
  expect(sent).toEqual([{ type: 'LEAVE_ROOM', roomId: 'A' }]);
  expect(mockRouter.push.mock.calls).toEqual([['/room/C']]);
});

test('a sign-out on the way to a room opens it to nobody', async () => {
  let userId: string | null = 'me';
  const before = { ...session };
  connectSession({ ...before, userId: () => userId });
  mockGetRoom.mockImplementationOnce(async () => {
    userId = null;
    await teardownRoom();
    throw new ApiError('Sign in again', 401);
  });
  expect(await openRoom('B')).toBe(false);
  expect([store().activeRoomId, mockRouter.push.mock.calls]).toEqual([null, []]);
  connectSession(before);
});

test.each<[string, ConstructorParameters<typeof ApiError>, string | null]>([
  ['closed', ['This room is closed.', 403, 'ROOM_CLOSED'], 'This room has been closed or does not exist.'],
  ['gone', ['Nothing here', 404], 'This room has been closed or does not exist.'],
  ['closed to the banned', ['No', 403, 'BANNED'], 'You have been banned from this room.'],
  ['of somebody blocked', ['No', 403, 'BLOCKED_BY_YOU'], 'Unblock the host to enter their room.'],
  ['closed after a kick', ['Try again in 4 min.', 403, 'KICKED_TEMP'], 'Try again in 4 min.'],
])('a room that is %s leaves the user where they are', async (_name, error, message) => {
  mockGetRoom.mockRejectedValue(new ApiError(...error));
  expect(await openRoom('B')).toBe(false);
  expect(useDialogStore.getState().currentDialog?.message).toBe(message);
  expect([store().activeRoomId, sent.length]).toEqual(['A', 0]);
});

test('a locked room asks for its PIN while the old one goes on', async () => {
  mockGetRoom.mockRejectedValue(new ApiError('Wrong password', 403));
  expect(await openRoom('B', { password: 12, from: 'search' })).toBe(true);
  expect(mockRouter.push).toHaveBeenCalledWith('/room/B?from=search');
  expect([store().activeRoomId, useDialogStore.getState().currentDialog]).toEqual(['A', null]);
});

test('a slow room shows its screen while the old one goes on', async () => {
  mockGetRoom.mockImplementation(() => new Promise<never>(() => {}));
  const opening = openRoom('B');
  await jest.advanceTimersByTimeAsync(1500);
  expect(await opening).toBe(true);
  expect([store().activeRoomId, mockRouter.push.mock.calls]).toEqual(['A', [['/room/B']]]);
});

test('a voice connection that never ends cannot hold the user', async () => {
  const never = () => new Promise<never>(() => {});
  leaveSeat.mockImplementation(never);
  registerActiveVoiceDisconnect(never);
  store().setSeated(true, 3);
  const opening = openRoom('B');
  await jest.advanceTimersByTimeAsync(3 * 1500);
  expect(await opening).toBe(true);
  expect(store()).toMatchObject({ activeRoomId: 'B', isSeated: false });
});

test('who has gone back from the screen of a room is not taken into it later', async () => {
  let isWanted = true;
  let ended = () => {};
  registerActiveVoiceDisconnect(() => new Promise<void>((resolve) => (ended = resolve)));
  const entering = enterFromAnother(snapshot('B') as RoomSnapshot, null, () => isWanted);
  await jest.advanceTimersByTimeAsync(0);
  isWanted = false;
  ended();
  await entering;
  expect(store().activeRoomId).toBeNull();
});

test('a room that was left is marked, so that its screen does not enter again', async () => {
  registerActiveVoiceDisconnect(() => sent.push({ type: 'voice ended' }));
  const leaving = teardownRoom();
  expect(teardownRoom()).toBe(leaving);
  await leaving;
  expect(store()).toMatchObject({ activeRoomId: null, exitedRoomId: 'A' });
  expect(sent).toEqual([{ type: 'voice ended' }, { type: 'LEAVE_ROOM', roomId: 'A' }]);
});

test('the active room is shown again, without asking anybody', async () => {
  store().setMinimized(true);
  const unregister = [registerRoomScreen('A'), registerRoomScreen('A')];
  unregister[0]!();
  expect(await openRoom('A')).toBe(true);
  expect(mockRouter.dismissTo).toHaveBeenCalledWith('/room/A');
  unregister[1]!();
  mockRouter.navigate.mockImplementationOnce(() => {
    throw new Error('No such screen');
  });
  expect(await openRoom('A')).toBe(true);
  expect(mockRouter.push).toHaveBeenCalledWith('/room/A');
  expect(store().isMinimized).toBe(false);
  expect(mockGetRoom).not.toHaveBeenCalled();
});

test('a game of the active room can be asked for again', async () => {
  for (const _ of [1, 2]) {
    await openRoom('A', { autoGame: 'ludo', matchId: 't1' });
    jest.advanceTimersByTime(1_000);
  }
  const [first, second] = [...mockRouter.navigate.mock.calls, ...mockRouter.dismissTo.mock.calls].flat();
  expect(first).toMatch(/^\/room\/A\?autoGame=ludo&matchId=t1&/);
  expect(second).not.toBe(first);
});

test.each(['..', '.'])('"%s" is no room', async (id) => {
  expect(await openRoom(id)).toBe(false);
  expect(mockGetRoom).not.toHaveBeenCalled();
  expect(mockRouter.push).not.toHaveBeenCalled();
});
test('an id from a link stays one part of the address', async () => {
  await openRoom('a/../b?c');
  expect(mockRouter.push).toHaveBeenCalledWith('/room/a%2F..%2Fb%3Fc');
});
