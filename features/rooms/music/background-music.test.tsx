/*
 * Runs the music hook, and once the whole player component, against a fake audio module. A test
 * puts a status into `mockStatus`, rerenders, and then looks at the fake player's calls, the
 * callbacks and the two stores. Those stores are the real ones and are not reset between tests, so
 * what one test leaves there is seen by the next.
 */
import { act, render, renderHook } from '@testing-library/react-native';
import { useLocalMusicStore } from '@/features/room-music/local-music.store';
import type { RoomSnapshot } from '@/shared/wire/room';
import { useRoomStore } from '@/store/room.store';
import { RoomMusicPlayer } from './room-music-player';
import { useBackgroundMusic } from './use-background-music';

/**
 * One shared object, because the hook's effects depend on the player: a new object at each render
 * would run them again and add calls to `play` and `seekTo`. The `mock` prefix lets Jest's hoisted
 * factory refer to it.
 */
const mockPlayer = { play: jest.fn(), pause: jest.fn(), seekTo: jest.fn(async () => {}), volume: 1 };
const idle = { playing: false, currentTime: 0, duration: 0, didJustFinish: false, error: null };
let mockStatus: object = idle;
jest.mock('expo-audio', () => ({ useAudioPlayer: () => mockPlayer, useAudioPlayerStatus: () => mockStatus }));

const onPlaybackEnded = jest.fn();
const onPlaybackError = jest.fn();

async function play() {
  const props = { trackUrl: 'song.mp3', isPlaying: true, volume: 80, isController: true };
  const hook = await renderHook(() => useBackgroundMusic({ ...props, onPlaybackEnded, onPlaybackError }));
  // Merges the change into `idle`, not into the last status, so fields left out fall back to their
  // idle values. The rerender is needed because assigning `mockStatus` does not notify React.
  const report = async (change: object) => {
    mockStatus = { ...idle, ...change };
    await hook.rerender({});
  };
  return { ...hook, report };
}

beforeEach(() => {
  mockStatus = idle;
  // Clears the recorded calls but keeps the implementations, so `seekTo` still returns a promise.
  jest.clearAllMocks();
});

test('resumes a song at its stored position, is silent while the speaker is muted, and reports the end once', async () => {
  useLocalMusicStore.setState({ positionMs: 95_000 });
  const { report, unmount } = await play();
  // 95,000 ms is 95 s. On the same mount, the idle player's time of 0 replaces the stored
  // position, so this seek also shows that the position was read first.
  expect(mockPlayer.seekTo).toHaveBeenCalledWith(95);
  expect(useLocalMusicStore.getState().isBuffering).toBe(true);

  await report({ playing: true, currentTime: 95.5, duration: 180 });
  expect(useLocalMusicStore.getState()).toMatchObject({
    positionMs: 95_500,
    durationMs: 180_000,
    isBuffering: false,
  });
  await act(async () => useRoomStore.getState().setSpeakerMuted(true));
  // One pause, since the hook was mounted unmuted and had no reason to pause before.
  expect([mockPlayer.pause.mock.calls.length, mockPlayer.volume]).toEqual([1, 0]);
  // Meanwhile, the mixer goes on. Both have to reach the end together, or the room would wait in silence.
  useLocalMusicStore.setState({ positionMs: 140_000 });
  await act(async () => useRoomStore.getState().setSpeakerMuted(false));
  expect(mockPlayer.volume).toBe(0.8);
  // The player's last reported time is still 95.5 s. The seek to 140 s therefore comes from the
  // store, which the hook reads again when the speaker is unmuted.
  expect(mockPlayer.seekTo).toHaveBeenLastCalledWith(140);

  await report({ currentTime: 180, duration: 180, didJustFinish: true });
  // The flag is gone, but the time still equals the duration, so the song counts as finished in
  // both reports. The second must not call `onPlaybackEnded` again.
  await report({ currentTime: 180, duration: 180 });
  expect(onPlaybackEnded).toHaveBeenCalledTimes(1);
  await unmount();
});

test('reports music as unavailable after two errors within ten seconds', async () => {
  const now = jest.spyOn(Date, 'now');
  const { report, result, unmount } = await play();
  const failAt = async (time: number) => {
    now.mockReturnValue(time);
    // Android has reported the error itself only for an instant.
    await report({ playbackState: 'idle' });
    // Ends the failed state. Without this, the next failure would not be a change and the hook's
    // effect would not run.
    await report({});
    return result.current.isMusicUnavailable;
  };
  // At 11,000 the error from 0 is older than the 10,000 ms window and is dropped, which leaves
  // one. At 21,000 the one from 11,000 is exactly 10,000 old, still counts, and makes two.
  expect([await failAt(0), await failAt(11_000), await failAt(21_000)]).toEqual([false, false, true]);
  // Errors below the threshold are passed on as well.
  expect(onPlaybackError).toHaveBeenCalledTimes(3);
  // Sound that is heard again clears both the flag and the remembered error times.
  await report({ playing: true, currentTime: 3 });
  expect(result.current.isMusicUnavailable).toBe(false);
  now.mockRestore();
  await unmount();
});

test('lets a moderator hear the song that they play for the room', async () => {
  const song = { id: '1', title: 'Song', uri: 'song.mp3' };
  useLocalMusicStore.setState({ tracks: [song] as never, currentIndex: 0, isPlaying: true });
  // Ravi is neither the owner nor listed in `admins`, so `playedByUserId` alone makes him the
  // player.
  const room = { _id: 'r1', ownerId: 'asha', syncedMusic: { isPlaying: true, playedByUserId: 'ravi' } };
  await render(<RoomMusicPlayer room={room as RoomSnapshot} myUserId="ravi" />);
  expect(mockPlayer.play).toHaveBeenCalled();
});
