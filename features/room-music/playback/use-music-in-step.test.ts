/*
 * Runs the hook against the real stores and replaces only the call that tells the room. Each test
 * sets the local player and the room's music, lets fake time pass, then checks whether the phone
 * still plays and what was announced.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { RoomMusic } from '@/shared/wire/room';
import { type HeldRoom, useRoomStore } from '@/store/room.store';
import { useLocalMusicStore } from '../local-music.store';
import { useMusicInStep } from './use-music-in-step';

const mockAnnounced = jest.fn(async (_roomId: string, _music: object) => {});
// Jest hoists this call above the imports. The wrapper reads `mockAnnounced` only when called, by
// which time the constant has its value.
jest.mock('@/features/rooms/api', () => ({
  setSyncedMusic: (roomId: string, music: object) => mockAnnounced(roomId, music),
}));

/**
 * The first user is the one named as playing; the others only have a playing entry in `tracks`, as
 * when their song was replaced.
 */
const playedBy = (playedByUserId: string, ...alsoPlaying: string[]) => {
  const tracks = Object.fromEntries(alsoPlaying.map((id) => [id, { isPlaying: true }]));
  return { isPlaying: true, playedByUserId, tracks } as unknown as RoomMusic;
};
const setMusic = (syncedMusic: RoomMusic | null) =>
  useRoomStore.setState({ room: { _id: 'lounge', syncedMusic } as HeldRoom });

beforeEach(() => {
  jest.useFakeTimers();
  mockAnnounced.mockClear();
  // The hook counts the phone as playing only if the current track has a `uri`.
  useLocalMusicStore.setState({ tracks: [{ id: '1', title: 'one', uri: 'one', addedAt: 1 }] });
  useRoomStore.setState({ isSeated: true });
});
afterEach(() => jest.useRealTimers());

// In the third case the phone stops, but the room still lists "me" in `tracks`, hence the single
// announcement.
test.each<[what: string, syncedMusic: RoomMusic | null, isPlaying: boolean, announcementCount: number]>([
  ['stops in a room that plays nothing', null, false, 0],
  ["stops in a room that plays another's music", playedBy('ravi'), false, 0],
  ['stops and is reported as stopped when somebody else starts a song', playedBy('ravi', 'me'), false, 1],
  ['continues in the room for which it plays', playedBy('me'), true, 0],
])('music left playing on this phone %s', async (_, syncedMusic, isPlaying, announcementCount) => {
  useLocalMusicStore.setState({ isPlaying: true });
  setMusic(syncedMusic);
  const { unmount } = await renderHook(() => useMusicInStep('me'));
  // Longer than the two seconds that the hook waits before it tells the room.
  await act(async () => jest.advanceTimersByTime(5_000));
  expect(useLocalMusicStore.getState().isPlaying).toBe(isPlaying);
  expect(mockAnnounced).toHaveBeenCalledTimes(announcementCount);
  await unmount();
});

test('tells the room that the music has stopped, after a reload or when the user leaves the seat', async () => {
  useLocalMusicStore.setState({ isPlaying: false });
  setMusic(playedBy('me'));
  const { unmount } = await renderHook(() => useMusicInStep('me'));
  await act(async () => jest.advanceTimersByTime(5_000));
  expect(mockAnnounced.mock.calls).toEqual([['lounge', { url: '', isPlaying: false }]]);

  // The user presses "Play" again.
  await act(async () => useLocalMusicStore.setState({ isPlaying: true }));
  // The room still names "me", so losing the seat stops the player and starts a second wait, which
  // brings the count to two.
  await act(async () => useRoomStore.setState({ isSeated: false }));
  await act(async () => jest.advanceTimersByTime(5_000));
  expect(useLocalMusicStore.getState().isPlaying).toBe(false);
  expect(mockAnnounced).toHaveBeenCalledTimes(2);
  await unmount();
});
