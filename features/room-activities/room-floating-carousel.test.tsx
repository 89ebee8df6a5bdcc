/*
 * Runs the carousel on fake time with one match and the chest, and follows it through turns, an
 * open sheet and presses. The steps build on each other: each wait counts from where the last one
 * left the card, so changing one shifts those after it.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { closeRoomSheet, openRoomSheet } from '@/features/rooms/room-modals.store';
import { getPerfCounters } from '@/lib/perf-counters';
import type { RoomGame } from '@/shared/wire/table-games';
import { RoomFloatingEventsCarousel } from './room-floating-carousel';

const mockGames: RoomGame[] = [];
jest.mock('@/lib/platform/app-state', () => ({
  currentAppState: () => 'active',
  onAppStateChange: () => () => {},
}));
// Jest moves this call above the imports and accepts the outer variable because its name starts
// with "mock". The array is read when the hook runs, so the test can fill it before rendering.
jest.mock('./floating/use-room-table-games', () => ({ useRoomTableGames: () => mockGames }));

const shown = () => screen.getAllByRole('button')[0]!.props.accessibilityLabel;
const pass = (ms: number) => act(() => jest.advanceTimersByTime(ms));

test('shows matches and the chest in turn, stops under a sheet, and opens the slide that was touched', async () => {
  jest.useFakeTimers();
  mockGames.push({ matchId: '1', gameType: 'ludo', status: 'active', spectatorCount: 7 });
  const [onSelectGame, onPressHunter] = [jest.fn(), jest.fn()];
  await render(
    <RoomFloatingEventsCarousel
      roomId="room"
      inline
      chest={<Text>chest</Text>}
      onSelectGame={onSelectGame}
      onPressHunter={onPressHunter}
    />,
  );
  expect(shown()).toBe('Game carousel: ludo active');
  expect(screen.getByText('7')).toBeTruthy();
  await fireEvent.press(screen.getAllByRole('button')[0]!);
  expect(onSelectGame).toHaveBeenCalledWith(mockGames[0]);

  await act(() => openRoomSheet('music'));
  expect(getPerfCounters().activeAnimations).toBe(0);
  await pass(9_000);
  expect(shown()).toBe('Game carousel: ludo active');

  await act(() => closeRoomSheet('music'));
  // The slide gets its full 4,000 ms again after the sheet closes. This wait covers that and the
  // half flip of 240 ms, but not a second turn.
  await pass(5_500);
  expect(shown()).toBe('Super Room Chest');
  await fireEvent.press(screen.getAllByRole('button')[0]!);
  expect(onPressHunter).toHaveBeenCalled();

  // If the card flips during a press, the slide that was touched opens.
  while (shown() === 'Super Room Chest') await pass(20);
  await pass(3_900);
  expect(shown()).toBe('Game carousel: ludo active');
  // The match appeared 240 ms into its turn, so 3,900 ms later the next turn has begun but the
  // card still shows the match. The press starts there, and the card changes before it ends.
  await fireEvent(screen.getAllByRole('button')[0]!, 'pressIn');
  await pass(200);
  expect(shown()).toBe('Super Room Chest');
  await fireEvent.press(screen.getAllByRole('button')[0]!);
  expect(onSelectGame).toHaveBeenCalledTimes(2);
});
