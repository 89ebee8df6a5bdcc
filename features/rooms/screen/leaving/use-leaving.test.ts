import { renderHook } from '@testing-library/react-native';
import { provideRoomServices } from '@/lib/room-services';
import { provideTeardown, registerActiveVoiceDisconnect } from '@/lib/room-teardown';
import { settle } from '@/scripts/jest/waiting';
import { useRoomStore } from '@/store/room.store';
import { LeavingState } from './leaving-state';
import { useLeaving } from './use-leaving';

jest.mock('expo-router', () => ({ useRouter: () => ({ canGoBack: () => false, replace() {} }) }));

beforeAll(() => void jest.useFakeTimers({ doNotFake: ['setImmediate'] }));
afterAll(() => void jest.useRealTimers());

test.each([
  ['its data is removed in the end', null, 1],
  ['the next room stays open', 'B', 0],
])('if disconnecting from a room takes long, %s', async (_name, next, teardowns) => {
  const teardown = jest.fn(async () => {});
  provideTeardown(teardown);
  const leaveSeat = jest.fn(async () => {});
  const endVoice = jest.fn();
  registerActiveVoiceDisconnect(endVoice);
  let release = () => {};
  provideRoomServices({
    leaveSeat,
    stopRoomForegroundService: () => new Promise<void>((resolve) => (release = resolve)),
  });
  const { setActiveRoom } = useRoomStore.getState();
  setActiveRoom({ activeRoomId: 'A', roomName: 'A', isSeated: true, seatIndex: 3 });
  const { result } = await renderHook(() => useLeaving(new LeavingState(), { goBack() {} }));

  result.current.handleExitRoom();
  // The socket is closed, so only this request can free the seat.
  expect(leaveSeat).toHaveBeenCalledWith('A');
  expect(endVoice).toHaveBeenCalled();
  await settle();
  if (next) setActiveRoom({ activeRoomId: next, roomName: next });
  release();
  await settle();
  expect(teardown).toHaveBeenCalledTimes(teardowns);
  expect(useRoomStore.getState().activeRoomId).toBe(next);
});
