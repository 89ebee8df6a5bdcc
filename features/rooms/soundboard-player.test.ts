/*
 * Runs the soundboard player with fake timers, a fake file folder and a fake audio player, so
 * neither sound nor network is needed. Each fake player notes its address in a shared list when it
 * is released, and the tests read that list to see which pads were stopped and in what order.
 */
import { createAudioPlayer } from 'expo-audio';
import { audioSourceRegistry } from '@/features/voice/audio-source-registry';
import { useRoomStore } from '@/store/room.store';
import {
  getActivePlayerCount,
  playRemoteSoundboardPad,
  releaseAllSoundboardPlayers,
  SOUNDBOARD_PREPARE_TIMEOUT_MS,
  SOUNDBOARD_SAFETY_RELEASE_MS,
  setSoundboardMuted,
} from './soundboard-player';

/** The sizes of the sound files that are stored on the phone. */
const mockSizes = new Map<string, number>();
/**
 * Jest moves jest.mock calls above the imports and lets their factories use outer variables only
 * if the names start with "mock". The folder calls this through a wrapper, so a test can replace
 * it later.
 */
let mockDownload: (address: string, name: string) => Promise<boolean>;
jest.mock('@/lib/platform/files', () => ({
  openFolder: () => ({
    ready: Promise.resolve(),
    open: () => [],
    // A size of 0 stands for a file that isn't on the phone.
    size: (name: string) => mockSizes.get(name) ?? 0,
    uri: (name: string) => `file:///${name}`,
    download: (address: string, name: string) => mockDownload(address, name),
  }),
}));
jest.mock('@/lib/platform/app-state', () => ({
  currentAppState: () => 'active',
  onAppStateChange: () => () => {},
}));
jest.mock('expo-audio', () => ({ createAudioPlayer: jest.fn() }));

const released: string[] = [];

beforeEach(() => {
  jest.useFakeTimers();
  released.length = 0;
  mockSizes.clear();
  // These four pads count as already stored, so they play without a download.
  for (const pad of ['gong', 'ding', 'ooo', 'air_horn']) mockSizes.set(`${pad}.mp3`, 9000);
  mockDownload = jest.fn(async () => true);
  jest.mocked(createAudioPlayer).mockImplementation(
    (uri) =>
      ({
        play() {},
        pause() {},
        remove() {},
        release: () => released.push(String(uri)),
        addListener() {},
      }) as never,
  );
});
// The player list, the mute setting and the speaker state outlive a test. Players are released
// while the fake timers are still in place, so their safety timers are cleared there.
afterEach(() => {
  releaseAllSoundboardPlayers();
  setSoundboardMuted(false);
  useRoomStore.getState().setSpeakerMuted(false);
  audioSourceRegistry.setSpeakerMuted(false);
  jest.useRealTimers();
});

test.each<[string, string, () => void]>([
  ['UNKNOWN_PAD', 'vuvuzela', () => {}],
  ['LOCAL_MUTED', 'kiss', () => setSoundboardMuted(true)],
  ['ROOM_SPEAKER_MUTED', 'kiss', () => useRoomStore.getState().setSpeakerMuted(true)],
])('returns %s, and neither downloads nor plays the pad', async (reason, padId, prepare) => {
  prepare();
  expect(await playRemoteSoundboardPad(padId)).toEqual({ played: false, reason });
  expect(mockDownload).not.toHaveBeenCalled();
});

// With a limit of three, 'air_horn' pushes out 'gong'. The finish event never fires here, so the
// safety timers release the other three, which makes four.
test('stops the oldest pad when a fourth one starts, and releases each in the end', async () => {
  for (const pad of ['gong', 'ding', 'ooo', 'air_horn']) await playRemoteSoundboardPad(pad);
  expect([getActivePlayerCount(), released]).toEqual([3, ['file:///gong.mp3']]);
  jest.advanceTimersByTime(SOUNDBOARD_SAFETY_RELEASE_MS);
  expect([getActivePlayerCount(), released.length]).toEqual([0, 4]);
});

test('stops a pad when the speaker is switched off', async () => {
  await playRemoteSoundboardPad('gong');
  audioSourceRegistry.setSpeakerMuted(true);
  expect(released).toEqual(['file:///gong.mp3']);
});

// 'crickets' has no stored size, so both presses wait for the same pending download until the time
// limit passes.
test('drops a pad that loads too late, downloads it only once, and plays it the next time', async () => {
  let arrive = (_isHere: boolean) => {};
  mockDownload = jest.fn(
    () =>
      new Promise<boolean>((resolve) => {
        arrive = resolve;
      }),
  );
  const presses = [playRemoteSoundboardPad('crickets'), playRemoteSoundboardPad('crickets')];
  await jest.advanceTimersByTimeAsync(SOUNDBOARD_PREPARE_TIMEOUT_MS);
  const late = { played: false, reason: 'TIMEOUT_DROPPED' };
  expect(await Promise.all(presses)).toEqual([late, late]);
  expect(mockDownload).toHaveBeenCalledTimes(1);
  // The file gets its size before the download resolves, so the third press finds it stored.
  mockSizes.set('crickets.mp3', 9000);
  arrive(true);
  expect(await playRemoteSoundboardPad('crickets')).toEqual({ played: true });
});
