import { waitFor } from '@testing-library/react-native';
import { notePlayed } from '@/features/table-games/table-deeds';
import { useInAppToastStore } from '@/lib/alert';
import { fakeBackend } from '@/scripts/jest/backend';
import { evict } from './evict';

jest.mock('expo-router', () => ({ router: { dismissTo: jest.fn() } }));

it('tells a user who is removed from a room during a match that the match continues', async () => {
  const match = { _id: 'm1', gameType: 'carrom', roomId: 'r1', status: 'active' };
  fakeBackend({ 'GET /games/table/active': () => ({ body: { match } }) });
  notePlayed('carrom', 'm1');
  evict();
  const title = () => useInAppToastStore.getState().currentToast?.title;
  await waitFor(() => expect(title()).toBe('You are still at a Carrom table.'));
});
