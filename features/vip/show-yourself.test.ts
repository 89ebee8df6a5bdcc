import { fakeBackend } from '@/scripts/jest/backend';
import { useRoomStore } from '@/store/room.store';
import { switchAnonymous } from './show-yourself';

test('connects again to the open room after becoming anonymous, so that the voice gets the new id', async () => {
  fakeBackend({ 'PATCH /users/me': () => ({ body: {} }) });
  const count = () => useRoomStore.getState().reconnectCount;
  await switchAnonymous(true);
  expect(count()).toBe(0);
  useRoomStore.getState().setActiveRoom({ activeRoomId: 'lounge', roomName: 'Lounge' });
  await switchAnonymous(true);
  expect(count()).toBe(1);
});
