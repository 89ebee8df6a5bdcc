/*
 * Checks when a voice recording becomes a message, when it is thrown away, and what prevents a
 * second one. The real recorder logic runs, while the microphone, the permission, the files and
 * the screen focus are mocks. Finished notes and reported start times collect in two arrays, which
 * are renewed before each test. Time is faked: a test moves the clock, lets pending promises
 * settle, and only then looks at the result.
 */
import { act, renderHook } from '@testing-library/react-native';
import { AppState } from 'react-native';
import { useDialogStore } from '@/lib/alert';
import { later } from '@/scripts/jest/backend';
import { settle } from '@/scripts/jest/waiting';
import { useRoomStore } from '@/store/room.store';
import { useVoiceRecorder } from './use-voice-recorder';
import { createVoiceNoteRecorder, type VoiceNoteFile } from './voice-note-recorder';

/**
 * Jest hoists the mock factories above this line and lets them use outer variables only if the
 * names begin with "mock". They read these objects inside functions that run later, when the
 * objects exist.
 */
const mockRecorder = { start: jest.fn(), stop: jest.fn(), discard: jest.fn(), mayRecord: jest.fn() };
jest.mock('@/lib/platform/recorder', () => ({
  allowRecording: async () => {},
  startRecorder: async () => {
    mockRecorder.start();
    return {
      stop: async () => {
        mockRecorder.stop();
        return 'file:note.m4a';
      },
    };
  },
}));
/**
 * Read on rendering, so a change takes effect only after a rerender.
 */
const mockScreen = { isInFront: true };
jest.mock('@/ui/use-active', () => ({ useScreenFocus: () => mockScreen.isInFront }));
jest.mock('@/lib/permissions', () => ({ ensureMicrophonePermission: () => mockRecorder.mayRecord() }));
jest.mock('@/lib/platform/read-file', () => ({
  readFileAsBase64: async () => 'c291bmQ=',
  discardFile: (uri: string) => mockRecorder.discard(uri),
}));

let notes: VoiceNoteFile[];
/**
 * The values given to onChange: a start time for a running recording, null once it has ended.
 */
let shown: (number | null)[];
let recorder: ReturnType<typeof createVoiceNoteRecorder>;
const dialog = () => useDialogStore.getState().currentDialog?.title;

beforeEach(() => {
  // setImmediate stays real, so that waiting on it does not depend on the fake clock.
  jest.useFakeTimers({ doNotFake: ['setImmediate'] });
  // Drops return values along with the recorded calls, so it must come before the lines that set
  // them.
  jest.resetAllMocks();
  jest.mocked(AppState.addEventListener).mockReturnValue({ remove: () => {} });
  mockRecorder.mayRecord.mockResolvedValue(true);
  useDialogStore.getState().dismissDialog();
  useRoomStore.setState({ activeRoomId: null, isSeated: false, isMicMuted: true });
  notes = [];
  shown = [];
  recorder = createVoiceNoteRecorder({
    onChange: (since) => shown.push(since),
    onNote: (note) => notes.push(note),
  });
});
afterEach(() => jest.useRealTimers());

// 700 ms is the shortest recording that is sent. The file is deleted even then, because the note
// already carries its content as base64.
test.each([
  ['sent', 700, true, [{ base64: 'c291bmQ=', durationMs: 700 }]],
  ['too short', 699, true, []],
  ['thrown away', 5000, false, []],
])('deletes the file of a recording that is %s', async (_, ms, isWanted, expected) => {
  await recorder.start();
  jest.advanceTimersByTime(ms);
  await recorder.stop(isWanted);
  expect(notes).toEqual(expected);
  expect(mockRecorder.discard).toHaveBeenCalledWith('file:note.m4a');
  expect(shown.at(-1)).toBeNull();
});

// Nobody calls `stop` here; the recorder ends by itself after 5 × 60 × 1000 = 300,000 ms.
test('sends a recording automatically after five minutes', async () => {
  await recorder.start();
  jest.advanceTimersByTime(300_000);
  await settle();
  expect(notes).toMatchObject([{ durationMs: 300_000 }]);
});

test('does not send a recording by itself while the user is away, or as soon as they return', async () => {
  // Returns how many notes were sent and how many files were deleted since the test began, so the
  // numbers add up over both recordings.
  const after = async (ms: number) => {
    jest.advanceTimersByTime(ms);
    await settle();
    return [notes.length, mockRecorder.discard.mock.calls.length];
  };
  const phoneShows = (state: 'active' | 'background') => {
    for (const [, listener] of jest.mocked(AppState.addEventListener).mock.calls) listener(state);
  };
  await recorder.start();
  expect(await after(200_000)).toEqual([0, 0]);
  phoneShows('background');
  // 200 + 200 seconds are past the limit of 300, yet nothing is sent or deleted while the user is
  // away.
  expect(await after(200_000)).toEqual([0, 0]);
  phoneShows('active');
  expect(await after(10_000)).toEqual([0, 0]);
  phoneShows('background');
  // Another 300 seconds in the background end the recording: its file is deleted and a dialog
  // tells the user.
  expect(await after(300_000)).toEqual([0, 1]);
  expect(dialog()).toBe('Recording cancelled');

  await recorder.start();
  phoneShows('background');
  // The phone has stopped the timers.
  jest.setSystemTime(Date.now() + 600_000);
  // Ten minutes have passed without any timer firing. The late recording must be deleted after the
  // return, not sent.
  phoneShows('active');
  expect(await after(20_000)).toEqual([0, 2]);
});

test('does not send a recording that began while the user was leaving the application', async () => {
  const { currentState } = AppState;
  // No listener is called in this test, so the recorder can learn only from `currentState` that
  // the user is away.
  Object.assign(AppState, { currentState: 'background' });
  await recorder.start();
  Object.assign(AppState, { currentState });
  jest.advanceTimersByTime(300_000);
  await settle();
  expect(notes).toEqual([]);
});

test('a second press during the permission dialog does not start another recording', async () => {
  const answer = later<boolean>();
  mockRecorder.mayRecord.mockReturnValue(answer.promise);
  // Both presses come before the answer, so the first must block the second while it still waits
  // for permission.
  const presses = [recorder.start(), recorder.start()];
  answer.give(true);
  await Promise.all(presses);
  expect(mockRecorder.start).toHaveBeenCalledTimes(1);
});

test('does not record if the user leaves the chat during the permission dialog', async () => {
  const answer = later<boolean>();
  mockRecorder.mayRecord.mockReturnValue(answer.promise);
  const press = recorder.start();
  // Leaving the chat does this.
  await recorder.stop(false);
  answer.give(true);
  await press;
  // Equal counts allow two outcomes: the microphone never started, or it was stopped again.
  expect(mockRecorder.stop).toHaveBeenCalledTimes(mockRecorder.start.mock.calls.length);
  // Without the nulls nothing may remain, which means that no running recording was ever shown.
  expect(shown.filter(Boolean)).toEqual([]);
});

test('discards the recording when the user’s microphone goes live in a room, and starts no other', async () => {
  // The microphone is still muted from beforeEach, so recording may begin despite the seat in the
  // room.
  useRoomStore.setState({ activeRoomId: 'lounge', isSeated: true });
  await recorder.start();
  jest.advanceTimersByTime(5000);
  useRoomStore.setState({ isMicMuted: false });
  await settle();
  expect([notes, dialog()]).toEqual([[], 'Recording cancelled']);
  // The microphone is live now, so this start is refused with a different dialog.
  await recorder.start();
  expect(dialog()).toBe('Microphone in use');
});

test('discards the recording when another screen covers the chat: nobody would see that it goes on', async () => {
  const onNote = jest.fn();
  const { result, rerender } = await renderHook(() => useVoiceRecorder(onNote));
  await act(() => result.current.startRecording());
  mockScreen.isInFront = false;
  await rerender(undefined);
  await act(async () => jest.advanceTimersByTime(300_000));
  await settle();
  // One stop and no note, although the clock has passed the five-minute limit.
  expect([mockRecorder.stop.mock.calls.length, onNote.mock.calls.length]).toEqual([1, 0]);
});
