/*
 * Runs the mixer hook with the real stores and audio registry, but with a fake mixer and a fake
 * server call. A test sets up the room and the library, starts the hook with `play`, changes a
 * store or the fake, and then reads `mockMixer`. Fake timers drive the polls, retries and waits of
 * the hook. Each test unmounts the hook, whose cleanup stops the mixer and removes its listeners.
 */
import { act, renderHook } from '@testing-library/react-native';
import { audioSourceRegistry } from '@/features/voice/audio-source-registry';
import { useDialogStore } from '@/lib/alert';
import { recordVoiceTeardown } from '@/lib/room-teardown';
import { later } from '@/scripts/jest/backend';
import type { RoomSnapshot } from '@/shared/wire/room';
import { useRoomStore } from '@/store/room.store';
import { useLocalMusicStore } from './local-music.store';
import { takeQueue } from './room-music';
import { setMusicMixerDropVoice, useRoomMusicMixer } from './use-room-music-mixer';

/** A fake mixer that only records what it would play. */
const mockMixer = {
  canAttach: true,
  song: null as string | null,
  isOn: false,
  positionMs: 0,
  gain: -1,
  isVoiceDropped: false,
  // Replaced as soon as the hook registers its listener, and then called by tests to end the song.
  end: () => {},
};
// Jest moves this call above the imports, and lets the factory use outer variables only if their
// names begin with "mock". They are read inside functions, because the factory may run before they
// are set.
jest.mock('@/modules/tavrio-music-mixer', () => ({
  isMusicMixerAvailable: true,
  musicMixer: {
    // Read anew on each call, so a test can take the mixer away in the middle of a song.
    attach: () => mockMixer.canAttach,
    // Gives true, as the hook takes false for a refused song. A new song starts at 0.
    load: (song: string) => Boolean(Object.assign(mockMixer, { song, positionMs: 0 })),
    play: () => Object.assign(mockMixer, { isOn: true }),
    pause: () => Object.assign(mockMixer, { isOn: false }),
    stop: () => Object.assign(mockMixer, { isOn: false }),
    seekTo: (positionMs: number) => Object.assign(mockMixer, { positionMs }),
    setGain: (gain: number) => Object.assign(mockMixer, { gain }),
    setDropVoice: (isVoiceDropped: boolean) => Object.assign(mockMixer, { isVoiceDropped }),
    getPositionMs: () => mockMixer.positionMs,
    getDurationMs: () => 180_000,
    onEnded: (end: () => void) => {
      // The position stays where it was, as the hook compares it later to find out whether
      // anything still plays.
      mockMixer.end = () => {
        mockMixer.isOn = false;
        end();
      };
    },
    onError: () => {},
  },
}));

const mockAnnounced = jest.fn(async (_roomId: string, _music: object) => {});
jest.mock('@/features/rooms/api', () => ({
  setSyncedMusic: (roomId: string, music: object) => mockAnnounced(roomId, music),
}));

/**
 * Puts the user in a seat and names them as the one who plays the music. `isMuted` is the mute of
 * the seat by a host, unlike `isMicMuted` in `play`, which is the user's own.
 */
const setRoom = (isMuted: boolean) =>
  useRoomStore.setState({
    activeRoomId: 'room',
    room: {
      _id: 'room',
      syncedMusic: { isPlaying: true, playedByUserId: 'me' },
      seatsArray: [{ seatIndex: 0, userId: 'me', isMuted }],
    } as unknown as RoomSnapshot,
  } as never);

/**
 * Only `ready` can change through `rerender`. `isMicMuted` stays as it was at the start.
 */
const play = (isMicMuted = false) =>
  renderHook((props: { ready: boolean }) => useRoomMusicMixer({ userId: 'me', isMicMuted, ...props }), {
    initialProps: { ready: true },
  });

beforeEach(() => {
  jest.useFakeTimers();
  mockAnnounced.mockClear();
  Object.assign(mockMixer, { canAttach: true, song: null, isOn: false, positionMs: 0 });
  const songs = ['one', 'two'].map((id) => ({ id, title: id, uri: id, addedAt: 1 }));
  useLocalMusicStore.setState({ tracks: songs, currentIndex: 0, isPlaying: true, isRepeat: false });
  useLocalMusicStore.setState({ positionMs: 0, volume: 40 });
  setRoom(false);
});
afterEach(() => jest.useRealTimers());

test('plays at the chosen volume, and silences the music while the loudspeaker is muted', async () => {
  const { unmount } = await play();
  expect(mockMixer).toMatchObject({ song: 'one', isOn: true, gain: 0.4 });
  // The registry passes its master volume to the hook's own callback, which multiplies it by the
  // music volume: 1 × 40 / 100 stays 0.4.
  audioSourceRegistry.setMasterVolume(1);
  expect(mockMixer.gain).toBe(0.4);
  audioSourceRegistry.setSpeakerMuted(true);
  // A new volume must not end the silence. It is heard only after unmuting, as 0.6.
  await act(async () => useLocalMusicStore.getState().setVolume(60));
  expect(mockMixer.gain).toBe(0);
  audioSourceRegistry.setSpeakerMuted(false);
  expect(mockMixer.gain).toBe(0.6);
  await unmount();
});

test('pauses the music with one notice when a host mutes the user, and resumes it afterwards', async () => {
  const { unmount } = await play();
  mockMixer.positionMs = 30_000;
  await act(async () => setRoom(true));
  expect(mockMixer.isOn).toBe(false);
  expect(useDialogStore.getState().currentDialog?.title).toBe('Music Paused');
  // No time has passed on the fake clock, so the position was stored by pausing and not by a poll.
  expect(useLocalMusicStore.getState().positionMs).toBe(30_000);
  await act(async () => setRoom(false));
  expect(mockMixer).toMatchObject({ isOn: true, positionMs: 30_000 });
  // The audible player has gone on, and returns to what the room hears.
  expect(useLocalMusicStore.getState().seekRequest?.ms).toBe(30_000);
  await unmount();
});

test('keeps the position when the connection is lost, and attaches the mixer again as soon as possible', async () => {
  const { rerender, unmount, result } = await play();
  expect(result.current).toBe(true);
  mockMixer.positionMs = 42_000;
  await rerender({ ready: false });
  // Losing the connection also stores the position, since the same song is still loaded.
  expect([mockMixer.isOn, useLocalMusicStore.getState().positionMs]).toEqual([false, 42_000]);
  mockMixer.canAttach = false;
  await rerender({ ready: true });
  await act(async () => jest.advanceTimersByTime(1200));
  // A muted user's microphone must stay closed until the mixer can filter out the voice.
  expect([mockMixer.isOn, result.current]).toEqual([false, false]);
  mockMixer.canAttach = true;
  // The first retries are 500 ms apart, so this span is enough to reach the next one.
  await act(async () => jest.advanceTimersByTime(500));
  expect(mockMixer).toMatchObject({ isOn: true, positionMs: 42_000 });
  expect(useLocalMusicStore.getState().seekRequest?.ms).toBe(42_000);
  expect(result.current).toBe(true);
  await unmount();
});

test('closes the microphone if the mixer is lost while it plays', async () => {
  const { unmount, result } = await play(true);
  expect(result.current).toBe(true);
  mockMixer.canAttach = false;
  // One poll is enough: it tries to attach again, fails, and makes the main effect run, which
  // marks the mixer as detached.
  await act(async () => jest.advanceTimersByTime(250));
  expect(result.current).toBe(false);
  await unmount();
});

test('lets a muted voice through again after the room was left and its connection has ended', async () => {
  const { unmount } = await play(true);
  // Stands for the closing voice connection, and ends only when the test calls `give`.
  const end = later<void>();
  recordVoiceTeardown(end.promise);
  await act(async () => useRoomStore.setState({ activeRoomId: null, room: null }));
  // Time alone must not let the voice through, because the old connection could still carry it.
  await jest.advanceTimersByTimeAsync(5000);
  expect(mockMixer.isVoiceDropped).toBe(true);
  end.give();
  // Advancing by 0 ms lets the waiting promise callbacks run.
  await jest.advanceTimersByTimeAsync(0);
  expect(mockMixer.isVoiceDropped).toBe(false);
  // The voice connection does this once more when the user is no longer in a seat.
  setMusicMixerDropVoice(true);
  // Outside a room this request has no effect. Back in a room, it works again, as the last lines
  // check.
  expect(mockMixer.isVoiceDropped).toBe(false);
  await act(async () => setRoom(false));
  setMusicMixerDropVoice(true);
  expect(mockMixer.isVoiceDropped).toBe(true);
  await unmount();
});

test('keeps a muted voice out until the connections of all rooms have ended that were left', async () => {
  const { unmount } = await play(true);
  const ends = [later<void>(), later<void>()];
  // Enters and leaves the room twice, so that two connections are closing at the same time.
  for (const end of ends) {
    await act(async () => setRoom(false));
    setMusicMixerDropVoice(true);
    recordVoiceTeardown(end.promise);
    await act(async () => useRoomStore.setState({ activeRoomId: null, room: null }));
  }
  ends[0]?.give();
  await jest.advanceTimersByTimeAsync(0);
  // The first has ended, but the second could still send the voice.
  expect(mockMixer.isVoiceDropped).toBe(true);
  ends[1]?.give();
  await jest.advanceTimersByTimeAsync(0);
  expect(mockMixer.isVoiceDropped).toBe(false);
  await unmount();
});

describe('at the end of a song', () => {
  // Each row holds the name, the repeat setting and the song expected afterwards.
  test.each([
    ['starts the next song', false, 'two'],
    ['repeats the song if repeat is on', true, 'one'],
  ])('%s, once', async (_, isRepeat, next) => {
    useLocalMusicStore.setState({ isRepeat });
    const { unmount } = await play();
    mockMixer.positionMs = 180_000;
    await act(async () => {
      // The end is reported twice on purpose. The first report clears the loaded song, so the
      // second finds nothing to end and only one change is announced.
      mockMixer.end();
      mockMixer.end();
    });
    expect(mockMixer).toMatchObject({ song: next, isOn: true, positionMs: 0 });
    expect(mockAnnounced.mock.calls).toEqual([['room', { url: '', title: next, isPlaying: true }]]);
    await unmount();
  });

  test('leaves the next song to the audible player, unless that has been paused', async () => {
    // While the queue is taken, the hook doesn't start the next song at once but waits 3000 ms for
    // the audible player.
    const giveBack = takeQueue();
    const { unmount } = await play();
    // Ends the song in the mixer, lets `onScreen` act as the audible player, and then lets the
    // whole wait pass.
    const endWith = async (onScreen: () => void) => {
      await act(async () => mockMixer.end());
      await act(async () => onScreen());
      await act(async () => jest.advanceTimersByTime(3000));
    };
    // The audible player moves on in time, so the mixer follows the library and announces nothing
    // itself.
    await endWith(() => useLocalMusicStore.getState().playNext());
    expect(mockAnnounced).not.toHaveBeenCalled();
    expect(mockMixer).toMatchObject({ song: 'two', isOn: true });
    // Nobody reacts and the position stands still, so the hook moves on by itself, from the last
    // song back to the first.
    await endWith(() => {});
    expect(mockAnnounced).toHaveBeenCalledTimes(1);
    expect(mockMixer).toMatchObject({ song: 'one', isOn: true });

    // The report of an end may arrive when the next song has begun.
    await endWith(() => Object.assign(mockMixer, { positionMs: 3000 }));
    // The position went from 0 to 3000 during the wait, so the song counts as still playing. The
    // next poll stores its position again, and the index stays the same.
    await act(async () => jest.advanceTimersByTime(250));
    expect(useLocalMusicStore.getState()).toMatchObject({ currentIndex: 0, positionMs: 3000 });
    giveBack();
    await unmount();
  });
});
