/*
 * Checks with a fake clock that an emoji stays on the user's seat until the last millisecond of
 * its time and is gone one millisecond later.
 */
import { connectSession, session } from '@/lib/session';
import { useRoomStore } from '@/store/room.store';
import { reactWithEmoji } from './react-with-emoji';

test.each([
  ['emojis/lucky/dice', false, 4200],
  ['emojis/lucky/dice', true, 3700],
  ['emojis/dice/dice_roll', true, 3500],
])('shows %s on the seat (in a game: %s) for %i ms', (key, isInGame, duration) => {
  jest.useFakeTimers();
  // The reaction is shown only for a known user id.
  connectSession({ ...session, userId: () => 'me' } as never);
  const shown = () => useRoomStore.getState().seatReactions.me;
  reactWithEmoji(key, isInGame);
  jest.advanceTimersByTime(duration - 1);
  expect(shown()).toBe(key);
  jest.advanceTimersByTime(1);
  expect(shown()).toBe('');
  jest.useRealTimers();
});
