/*
 * Checks how a recording shares the microphone and the audio mode with rooms and blind dates. The
 * phone is replaced by mocks that count requests and stops, while the room store is real, so a
 * test enters a room or unmutes by setting its state. A recording either starts and returns
 * `stop`, or is refused with a reason. The tests also change the state during the permission
 * dialog and during the recording, since what is allowed can change while waiting.
 */
import { setAudioModeAsync } from 'expo-audio';
import { pauseSound } from '@/lib/platform/sound-player';
import { useRoomStore } from '@/store/room.store';
import { dateMicrophone } from './date-microphone';
import { mediaClient } from './media-client';
import { type Recording, startRecording } from './recording';

/**
 * Jest moves the `jest.mock` calls above the imports and lets their factories use outer variables
 * only if the names begin with `mock`. The fakes read this object when they are called, so a test
 * can change it at any time.
 */
const mockPhone = { asked: 0, isAllowed: true, isBroken: false, stops: 0, onAsked: () => {} };

jest.mock('@/lib/permissions', () => ({
  async ensureMicrophonePermission() {
    mockPhone.asked += 1;
    mockPhone.onAsked();
    return mockPhone.isAllowed;
  },
}));
// Only the recorder itself is replaced. `allowRecording` stays real, so the tests can observe its
// effect on the audio mode.
jest.mock('@/lib/platform/recorder', () => ({
  allowRecording: jest.requireActual('@/lib/platform/recorder').allowRecording,
  async startRecorder() {
    if (mockPhone.isBroken) throw new Error('The recorder is busy');
    return {
      async stop() {
        mockPhone.stops += 1;
        return 'file:///take.m4a';
      },
    };
  },
}));
jest.mock('expo-audio', () => ({ setAudioModeAsync: jest.fn(async () => {}) }));
/**
 * Holds the tags that keep the screen on. A tag disappears only if it is released under the same
 * name, and `beforeEach` doesn't clear the set, so a leftover would carry over into the next test.
 */
const mockAwake = new Set<string>();
jest.mock('expo-keep-awake', () => ({
  activateKeepAwakeAsync: async (tag: string) => mockAwake.add(tag),
  deactivateKeepAwake: async (tag: string) => mockAwake.delete(tag),
}));
jest.mock('@/lib/platform/sound-player', () => ({ pauseSound: jest.fn() }));
jest.mock('./media-client', () => ({ mediaClient: { audio: { configure: jest.fn(async () => {}) } } }));

const LISTENER = { activeRoomId: 'lounge', isSeated: false, isMicMuted: true };
const SPEAKER = { activeRoomId: 'lounge', isSeated: true, isMicMuted: false };
/**
 * Differs from `SPEAKER` only in being muted, which shows that a seat alone doesn't prevent a
 * recording.
 */
const QUIET_SEAT = { ...SPEAKER, isMicMuted: true };

const onHeard = jest.fn();
const start = () => startRecording({ channels: 1, bitRate: 32_000 }, onHeard);
/**
 * Undefined if the audio mode hasn't been set since the last clearing, so neither `toBe(true)` nor
 * `toBe(false)` passes by accident.
 */
const canPhoneRecord = () => jest.mocked(setAudioModeAsync).mock.lastCall?.[0].allowsRecording;

beforeEach(() => {
  // Forgets the calls but keeps the implementations, so the mocked functions still return
  // promises.
  jest.clearAllMocks();
  Object.assign(mockPhone, { asked: 0, isAllowed: true, isBroken: false, stops: 0, onAsked: () => {} });
  useRoomStore.setState({ activeRoomId: null, room: null, isSeated: false, isMicMuted: true });
});

test('refuses to record while the user’s microphone is live in a room, without asking for permission', async () => {
  useRoomStore.setState(SPEAKER);
  expect(await start()).toMatchObject({ refusal: 'heard-in-room' });
  expect(mockPhone.asked).toBe(0);
});

test('refuses to record while the partner on a blind date hears the user', async () => {
  dateMicrophone.state = 'live';
  expect(await start()).toMatchObject({ refusal: 'heard-in-room' });
  // This object is shared by the whole file and `beforeEach` doesn't reset it. Left at 'live', it
  // would make later recordings be refused.
  dateMicrophone.state = 'none';
});

test('discards the recording if the room’s microphone goes live during the permission dialog', async () => {
  useRoomStore.setState(QUIET_SEAT);
  // Unmutes the user while the permission is being requested, after the first look at the room has
  // already passed. The single stop below shows that the recorder had started and was shut down
  // again.
  mockPhone.onAsked = () => useRoomStore.setState(SPEAKER);
  expect(await start()).toMatchObject({ refusal: 'heard-in-room' });
  expect(mockPhone.stops).toBe(1);
});

test.each([LISTENER, QUIET_SEAT])(
  'in a room, keeps its audio mode, and reports a live microphone: %j',
  async (room) => {
    useRoomStore.setState(room);
    const { stop } = (await start()) as Recording;
    // Going live during a recording only calls `onHeard`; the recording goes on until `stop` is
    // called.
    useRoomStore.setState(SPEAKER);
    expect(onHeard).toHaveBeenCalledTimes(1);
    // Two stops at once must share one result: both get the file, and the recorder is stopped a
    // single time.
    expect(await Promise.all([stop(), stop()])).toEqual(['file:///take.m4a', 'file:///take.m4a']);
    expect(mockPhone.stops).toBe(1);
    expect(mediaClient.audio.configure).toHaveBeenCalledTimes(1);
    expect(setAudioModeAsync).not.toHaveBeenCalled();
  },
);

test('outside rooms, restores playback after recording, also when the recorder fails', async () => {
  const { stop } = (await start()) as Recording;
  expect(canPhoneRecord()).toBe(true);
  await stop();
  expect(canPhoneRecord()).toBe(false);

  // The failed start has to do two things: pass the error on to the caller and leave the phone in
  // playback mode.
  mockPhone.isBroken = true;
  await expect(start()).rejects.toThrow('busy');
  expect(canPhoneRecord()).toBe(false);
});

test('lets other applications play on after a room was entered during a recording', async () => {
  const { stop } = (await start()) as Recording;
  // The room is entered after the start, so the mode set at the end must follow from the state at
  // the time of stopping, not from the state when recording began.
  useRoomStore.setState(LISTENER);
  await stop();
  const settings = { interruptionMode: 'mixWithOthers', shouldPlayInBackground: true };
  expect(jest.mocked(setAudioModeAsync).mock.lastCall?.[0]).toMatchObject(settings);
});

test('keeps the screen on while recording, because Android pauses recordings when it turns off', async () => {
  const { stop } = (await start()) as Recording;
  expect(mockAwake.size).toBe(1);
  await stop();
  expect(mockAwake.size).toBe(0);
});

test('stops a voice message that is playing, but not without permission to record', async () => {
  mockPhone.isAllowed = false;
  expect(await start()).toEqual({ refusal: 'no-permission' });
  // A refusal must leave no trace: neither the audio mode nor the sound being played may be
  // touched before permission is granted.
  expect(setAudioModeAsync).not.toHaveBeenCalled();
  expect(pauseSound).not.toHaveBeenCalled();
  mockPhone.isAllowed = true;
  const { stop } = (await start()) as Recording;
  expect(pauseSound).toHaveBeenCalledTimes(1);
  await stop();
});
