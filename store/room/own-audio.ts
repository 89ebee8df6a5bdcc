// The own microphone. The user's buttons open and close it, and so does taking or leaving a seat. On arrival it is
// closed, whatever the server remembers of an earlier visit. The server may close it, but never open it: what it says
// may be older than the user's last press.
import type { Seat } from '@/shared/wire/room';
import { withEntry } from './same';
import { idOf } from './seats';
import type { Moment, RoomState } from './state';

/** So long an answer of the server may still be about the time before the button was pressed. */
const ECHO_MS = 3000;

/** The user has no seat, and so no open microphone. */
export const standing = {
  isSeated: false,
  seatIndex: null,
  isMicMuted: true,
  isMicClosedBySpeaker: false,
  activeSeatTransition: null,
} satisfies Partial<RoomState>;

/** The own microphone, also where the room keeps everybody's. */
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
 * Whether the microphone is muted after the server has told where the user sits, and perhaps `saidMuted`. Only who asked
 * for a seat is heard at once on getting one, and only with the room before them: others have just left it, were put there
 * by a host, or have gone on to another screen or put the phone away, where nothing shows an open microphone.
 */
export function ownMicAfter(
  state: RoomState,
  { now, myUserId, isOutOfSight }: Moment,
  isSeated: boolean,
  saidMuted: boolean | undefined,
): boolean {
  if (!isSeated) return true;
  if (!state.isSeated) {
    const isExpected = hasRaisedHand(state, myUserId) && !state.isMinimized && !isOutOfSight;
    return state.isSpeakerMuted || !isExpected || (saidMuted ?? true);
  }
  return state.isMicMuted || (saidMuted === true && now - state.micPressedAt >= ECHO_MS);
}

/**
 * The same for a whole room, whose seats may be older than the user's own. Nothing tells of a seat that came with it, so it
 * opens no microphone.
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

/** The microphone after the server has put the user on a seat, or left them there. */
export const ownMicOnSeat = (
  state: RoomState,
  moment: Moment,
  saidMuted: boolean | undefined,
  mutedUsers = state.mutedUsers,
) => ownMic(mutedUsers, moment.myUserId, ownMicAfter(state, moment, true, saidMuted));

/** The user's microphone button, or what stands for it. */
export function withMicMuted(
  state: RoomState,
  isMicMuted: boolean,
  { now, myUserId }: Moment,
): Partial<RoomState> {
  if (isMicMuted === state.isMicMuted) return { isMicClosedBySpeaker: false };
  return {
    ...ownMic(state.mutedUsers, myUserId, isMicMuted),
    isMicClosedBySpeaker: false,
    micPressedAt: now,
  };
}

/**
 * The user's button for the sound of the room. It closes the microphone, too, without waiting for the server, and gives
 * back what it had closed.
 */
export function withSpeakerMuted(
  state: RoomState,
  isSpeakerMuted: boolean,
  moment: Moment,
): Partial<RoomState> {
  if (isSpeakerMuted === state.isSpeakerMuted) return {};
  const { myUserId } = moment;
  const opensMic = !isSpeakerMuted && state.isMicClosedBySpeaker;
  const closesMic = isSpeakerMuted && !state.isMicMuted;
  return {
    isSpeakerMuted,
    speakerPressedAt: moment.now,
    ...(myUserId && { speakerMutedUsers: withEntry(state.speakerMutedUsers, myUserId, isSpeakerMuted) }),
    ...(opensMic && withMicMuted(state, false, moment)),
    ...(closesMic && { ...ownMic(state.mutedUsers, myUserId, true), isMicClosedBySpeaker: true }),
  };
}

/** The server repeats every few seconds whether the user hears the room: only a change of it closes the microphone. */
export function ownAudioAfter(
  state: RoomState,
  userId: string,
  isDeaf: boolean,
  { now }: Moment,
): Partial<RoomState> {
  const isOutdated = isDeaf !== state.isSpeakerMuted && now - state.speakerPressedAt < ECHO_MS;
  if (isOutdated) return {};
  if (!isDeaf) return { isSpeakerMuted: false, isMicClosedBySpeaker: false };
  if (state.isMicMuted || state.speakerMutedUsers[userId]) return { isSpeakerMuted: true };
  return { ...ownMic(state.mutedUsers, userId, true), isSpeakerMuted: true, isMicClosedBySpeaker: true };
}
