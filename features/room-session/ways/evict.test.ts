/*
 * Checks what evict does beyond leaving the room: a toast about a match that is still running, and
 * a return to the tabs only when the evicted room is in front. The router is mocked and the
 * backend's answers are canned, while the tests drive the room store and the list of rooms in
 * front directly.
 */
import { waitFor } from '@testing-library/react-native';
import { router } from 'expo-router';
import { notePlayed } from '@/features/table-games/table-deeds';
import { useInAppToastStore } from '@/lib/alert';
import { fakeBackend } from '@/scripts/jest/backend';
import { useRoomStore } from '@/store/room.store';
import { evict } from './evict';
import { registerRoomInFront } from './room-screens';

jest.mock('expo-router', () => ({ router: { dismissTo: jest.fn() } }));

it('tells a user who is removed from a room during a match that the match continues', async () => {
  const match = { _id: 'm1', gameType: 'carrom', roomId: 'r1', status: 'active' };
  fakeBackend({ 'GET /games/table/active': () => ({ body: { match } }) });
  notePlayed('carrom', 'm1');
  evict();
  const title = () => useInAppToastStore.getState().currentToast?.title;
  // evict doesn't wait for the news about the running table, so the toast can only appear some
  // time after it returns.
  await waitFor(() => expect(title()).toBe('You are still at a Carrom table.'));
});

it('closes the screen of the room, but leaves users on other screens where they are', () => {
  fakeBackend({ 'GET /games/table/active': () => ({ body: {} }) });
  const evictFrom = (activeRoomId: string) => {
    useRoomStore.getState().setActiveRoom({ activeRoomId, roomName: 'Lounge' });
    evict();
  };
  const unregister = registerRoomInFront('other');
  // This case must come first: the mock keeps its calls, so after the second eviction it could no
  // longer be shown as uncalled.
  evictFrom('lounge');
  expect(router.dismissTo).not.toHaveBeenCalled();
  evictFrom('other');
  expect(router.dismissTo).toHaveBeenCalledWith('/(tabs)');
  unregister();
});
