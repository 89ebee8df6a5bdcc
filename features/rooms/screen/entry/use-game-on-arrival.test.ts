/*
 * Follows one hook through several visits and counts the calls that would open a game.
 */
import { renderHook } from '@testing-library/react-native';
import { openGameOnArrival } from '../../modals/games';
import { useGameOnArrival } from './use-game-on-arrival';

// Replaces the real module, so calls are counted and no sheet opens.
jest.mock('../../modals/games', () => ({ openGameOnArrival: jest.fn() }));

test('opens a game once the user has left the other room, and again only when asked', async () => {
  const opened = () => jest.mocked(openGameOnArrival).mock.calls.length;
  const { rerender } = await renderHook(
    ({ isInAnother = false, asked = '1' }: { isInAnother?: boolean; asked?: string }) =>
      useGameOnArrival(isInAnother, { autoGame: 'ludo', matchId: 'm1', asked }),
    { initialProps: { isInAnother: true } },
  );
  expect(opened()).toBe(0);
  await rerender({});
  expect(openGameOnArrival).toHaveBeenCalledWith('ludo', 'm1');
  // The user closes the game, and visits the other room.
  await rerender({ isInAnother: true });
  // The same request as before, which the hook remembers, so the count stays at 1.
  await rerender({});
  expect(opened()).toBe(1);
  // A new value of asked makes it a different wish.
  await rerender({ asked: '2' });
  expect(opened()).toBe(2);
});
