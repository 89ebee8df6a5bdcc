import { act, renderHook } from '@testing-library/react-native';
import { useRoomStore } from '@/store/room.store';
import { openGameOnArrival } from '../../modals/games';
import { useGameOnArrival } from './use-game-on-arrival';

jest.mock('../../modals/games', () => ({ openGameOnArrival: jest.fn() }));

test('opens a game once the user has left the other room, and again only when asked', async () => {
  const enter = (activeRoomId: string) => act(() => useRoomStore.setState({ activeRoomId }));
  const opened = () => jest.mocked(openGameOnArrival).mock.calls.length;
  await enter('other');
  const wish = { autoGame: 'ludo', matchId: 'm1' };
  const { rerender } = await renderHook((asked: string) => useGameOnArrival('r1', { ...wish, asked }), {
    initialProps: '1',
  });
  expect(opened()).toBe(0);
  await enter('r1');
  expect(openGameOnArrival).toHaveBeenCalledWith('ludo', 'm1');
  // The user closes the game, and visits the other room.
  await enter('other');
  await enter('r1');
  expect(opened()).toBe(1);
  await rerender('2');
  expect(opened()).toBe(2);
});
