/*
 * Renders the player with the local `isPlaying` flag already set and compares the flag afterwards
 * with the row's expectation. The user `me` is neither owner nor admin of the room, so the rows
 * differ in `syncedMusic` alone.
 */
import { act, render } from '@testing-library/react-native';
import { useLocalMusicStore } from '@/features/room-music/local-music.store';
import type { RoomMusic, RoomSnapshot } from '@/shared/wire/room';
import { RoomMusicPlayer } from './room-music-player';

// The component prefetches the pads when idle and releases them on unmounting. Neither matters to
// these tests.
jest.mock('../soundboard-player', () => ({
  prefetchStarterPads: () => {},
  releaseAllSoundboardPlayers: () => {},
}));

const playedBy = (playedByUserId: string) => ({ isPlaying: true, playedByUserId }) as RoomMusic;

test.each<[string, RoomMusic | null, boolean]>([
  ['stops in a room that plays nothing', null, false],
  ["stops in a room that plays another's music", playedBy('ravi'), false],
  ['goes on in the room that it is played to', playedBy('me'), true],
])('music left playing on this phone %s', async (_, syncedMusic, isPlaying) => {
  useLocalMusicStore.setState({ isPlaying: true });
  const room = { _id: 'lounge', ownerId: 'host', syncedMusic } as RoomSnapshot;
  const { unmount } = await render(<RoomMusicPlayer room={room} myUserId="me" />);
  expect(useLocalMusicStore.getState().isPlaying).toBe(isPlaying);
  // Runs the effects' cleanups before the next row sets the store.
  await act(async () => unmount());
});
