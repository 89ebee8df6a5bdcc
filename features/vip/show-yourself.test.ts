import { fakeBackend } from '@/scripts/jest/backend';
import { useRoomStore } from '@/store/room.store';
import { switchAnonymous } from './show-yourself';

test('connects again to the open room after becoming anonymous, so that the voice gets the new id', async () => {
  jest.useFakeTimers();
  let status = 200;
  fakeBackend({ 'PATCH /users/me': () => ({ status, body: {} }) });
  const count = () => useRoomStore.getState().reconnectCount;
  await switchAnonymous(true);
  expect(count()).toBe(0);
  useRoomStore.getState().setActiveRoom({ activeRoomId: 'lounge', roomName: 'Lounge' });
  await switchAnonymous(true);
  expect(count()).toBe(1);

  // A running attempt would join under the previous id.
  useRoomStore.getState().setVoiceState('connecting');
  await switchAnonymous(true);
  expect(count()).toBe(1);
  useRoomStore.getState().setVoiceState('connected');
  await jest.advanceTimersByTimeAsync(500);
  expect(count()).toBe(2);

  status = 502;
  await expect(switchAnonymous(true)).rejects.toThrow();
  expect(count()).toBe(3);
  status = 403;
  await expect(switchAnonymous(true)).rejects.toThrow();
  expect(count()).toBe(3);

  // The user is leaving the room: the microphone must not open again.
  status = 200;
  useRoomStore.getState().setExitedRoomId('lounge');
  await switchAnonymous(true);
  expect(count()).toBe(3);
});
