// The user's own microphone. It changes when the user presses a button, or takes or leaves a seat. The server
// may turn it off but not on: its message may be older than the user's last press.
import type { Seat } from '@/shared/wire/room';
import { withEntry } from './same';
import { idOf } from './seats';
import type { Moment, RoomState } from './state';

/** For this long after a press, a message from the server may still report the state before it. */
const ECHO_MS = 3000;

/** The state of a user without a seat. The microphone is off. */
export const standing = {
  isSeated: false,
  seatIndex: null,
  isMicMuted: true,
  isMicMutedWithSound: false,
  activeSeatTransition: null,
} satisfies Partial<RoomState>;

/** Sets the user's own microphone, also in the list of all users. */
export const ownMic = (
  mutedUsers: RoomState['mutedUsers'],
  myUserId: string | null,
  isMicMuted: boolean,
) => ({
  isMicMuted,
  mutedUsers: myUserId ? withEntry(mutedUsers, myUserId, isMicMuted) : mutedUsers,
});

export const hasRaisedHand = ({ room }: RoomState, myUserId: string | null) =>
  room?.raiseHandQueue?.some((hand) => idOf(hand.userId) === myUserId) ?? false;

/**
 * Whether the microphone is muted after the server has reported the user's seat. A new seat turns it on only
 * if the user has raised a hand for it and is looking at the room: other screens don't show that it is on.
 * `reportedMuted` is the state that the server has reported, if any.
 */
export function ownMicAfter(
  state: RoomState,
  { now, myUserId, isOutOfSight }: Moment,
  isSeated: boolean,
  reportedMuted: boolean | undefined,
): boolean {
  if (!isSeated) return true;
  if (!state.isSeated) {
    const isExpected = hasRaisedHand(state, myUserId) && !state.isMinimized && !isOutOfSight;
    return state.isSpeakerMuted || !isExpected || (reportedMuted ?? true);
  }
  return state.isMicMuted || (reportedMuted === true && now - state.micPressedAt >= ECHO_MS);
}

/**
 * Whether the microphone is muted after a snapshot. A seat in a snapshot doesn't turn it on, because nothing on
 * the screen announces that seat. Only after a reload of the page the microphone may be on again.
 */
export function ownMicInSnapshot(
  state: RoomState,
  moment: Moment,
  seat: Seat | undefined,
  isArrival: boolean,
): boolean {
  if (isArrival && state.micPressedAt === 0) return !moment.spokeHere || (seat?.micMuted ?? true);
  return ownMicAfter(state, moment, seat !== undefined, state.isSeated ? undefined : true);
}

/** Mutes or unmutes after an event has given the user a seat, or confirmed it. */
export const ownMicOnSeat = (
  state: RoomState,
  moment: Moment,
  reportedMuted: boolean | undefined,
  mutedUsers = state.mutedUsers,
) => ownMic(mutedUsers, moment.myUserId, ownMicAfter(state, moment, true, reportedMuted));

/** Applies a press of the microphone button. */
export function withMicMuted(
  state: RoomState,
  isMicMuted: boolean,
  { now, myUserId }: Moment,
): Partial<RoomState> {
  if (isMicMuted === state.isMicMuted) return { isMicMutedWithSound: false };
  return {
    ...ownMic(state.mutedUsers, myUserId, isMicMuted),
    isMicMutedWithSound: false,
    micPressedAt: now,
  };
}

/**
 * Applies a press of the button for the room's sound. Turning the sound off also mutes the microphone;
 * turning it on again restores it.
 */
export function withSpeakerMuted(
  state: RoomState,
  isSpeakerMuted: boolean,
  moment: Moment,
): Partial<RoomState> {
  if (isSpeakerMuted === state.isSpeakerMuted) return {};
  const { myUserId } = moment;
  const opensMic = !isSpeakerMuted && state.isMicMutedWithSound;
  const closesMic = isSpeakerMuted && !state.isMicMuted;
  return {
    isSpeakerMuted,
    speakerPressedAt: moment.now,
    ...(myUserId && { speakerMutedUsers: withEntry(state.speakerMutedUsers, myUserId, isSpeakerMuted) }),
    ...(opensMic && withMicMuted(state, false, moment)),
    ...(closesMic && { ...ownMic(state.mutedUsers, myUserId, true), isMicMutedWithSound: true }),
  };
}

/**
 * The user's audio after the server has reported whether the room's sound is off. The server repeats this every few
 * seconds, but only the change mutes the microphone.
 */
export function ownAudioAfter(
  state: RoomState,
  userId: string,
  isDeaf: boolean,
  { now }: Moment,
): Partial<RoomState> {
  const isOutdated = isDeaf !== state.isSpeakerMuted && now - state.speakerPressedAt < ECHO_MS;
  if (isOutdated) return {};
  if (!isDeaf) return { isSpeakerMuted: false, isMicMutedWithSound: false };
  if (state.isMicMuted || state.speakerMutedUsers[userId]) return { isSpeakerMuted: true };
  return { ...ownMic(state.mutedUsers, userId, true), isSpeakerMuted: true, isMicMutedWithSound: true };
}
