/*
 * Runs the real microphone toggle against the real room and toast stores, with no rendering. A
 * helper sets up a situation, presses once and reports whether the microphone was closed before
 * and after, the speaker state and whether a toast appeared. The table checks single presses, and
 * the last test checks what remains of a press once the host's mute is lifted.
 */
import { useInAppToastStore } from '@/lib/alert';
import { type RoomState, useRoomStore } from '@/store/room.store';
import { isMicClosed } from '../microphone';
import { toggleMic } from './sound-buttons';

const seat = { seatIndex: 7, userId: 'me', isMuted: false, isLocked: false, micWave: null, micMuted: false };
const roomWith = (isMuted: boolean) => ({ seatsArray: [{ ...seat, isMuted }] }) as RoomState['room'];
const speaking = {
  isSeated: true,
  seatIndex: 7,
  isMicMuted: false,
  isSpeakerMuted: false,
  room: roomWith(false),
};

/** Presses the microphone button. Returns its state before and after, and whether a toast explained it. */
function press(situation: Partial<RoomState>) {
  // The situation is spread last, so it overrides the speaking user. Resetting these fields before
  // each press keeps one case from leaking into the next.
  useRoomStore.setState({ ...speaking, ...situation });
  useInAppToastStore.setState({ currentToast: null });
  const before = isMicClosed(useRoomStore.getState());
  toggleMic();
  const { isSpeakerMuted } = useRoomStore.getState();
  const isExplained = useInAppToastStore.getState().currentToast !== null;
  return { before, after: isMicClosed(useRoomStore.getState()), isSpeakerMuted, isExplained };
}

// The last row expects one press to open both: the microphone counts as closed while the speaker
// is off, although `isMicMuted` is false.
test.each<[string, Partial<RoomState>, object]>([
  ['mutes a user who can be heard', {}, { before: false, after: true, isExplained: false }],
  ['unmutes a muted user', { isMicMuted: true }, { before: true, after: false, isExplained: false }],
  [
    'explains to a listener why the microphone stays off',
    { isSeated: false },
    { before: true, after: true, isExplained: true },
  ],
  [
    'explains to a user whom the host has muted why the microphone stays off',
    { room: roomWith(true) },
    { before: true, after: true, isExplained: true },
  ],
  [
    'turns the speaker on as well if it was off',
    { isSpeakerMuted: true },
    { before: true, after: false, isSpeakerMuted: false },
  ],
])('a press on the microphone %s', (_, situation, expected) => {
  expect(press(situation)).toMatchObject(expected);
});

// A press while muted by the host must not write `isMicMuted`. If it did, the microphone would
// stay closed after the host's unmute.
test("leaves the user's own choice unchanged when the host mutes and unmutes them", () => {
  press({ room: roomWith(true) });
  useRoomStore.setState({ room: roomWith(false) });
  expect(isMicClosed(useRoomStore.getState())).toBe(false);
});
