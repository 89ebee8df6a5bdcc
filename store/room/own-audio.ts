// The own microphone. The user's buttons open and close it, and so does taking or leaving a seat. The server may close
// it, but never open it: what it says may be older than the user's last press.
import { withEntry } from './same';
import { idOf } from './seats';
import type { RoomState } from './state';

/** So long an answer of the server may still be about the time before the button was pressed. */
const ECHO_MS = 3000;

export interface Moment {
  now: number;
  myUserId: string | null;
  /** A new text at every call. */
  newId: () => string;
}

const hasRaisedHand = ({ room }: RoomState, myUserId: string | null) =>
  room?.raiseHandQueue?.some((hand) => idOf(hand.userId) === myUserId) ?? false;

/**
 * Whether the microphone is muted after the server has told where the user sits, and perhaps `saidMuted`. Only who asked
 * for a seat is heard at once on getting one: others have just left it, or were put there by a host.
 */
export function ownMicAfter(
  state: RoomState,
  { now, myUserId }: Moment,
  isSeated: boolean,
  saidMuted: boolean | undefined,
): boolean {
  if (!isSeated) return true;
  if (!state.isSeated) return state.isSpeakerMuted || !hasRaisedHand(state, myUserId) || (saidMuted ?? true);
  return state.isMicMuted || (saidMuted === true && now - state.micPressedAt >= ECHO_MS);
}

/** The user's microphone button, or what stands for it. */
export function withMicMuted(
  state: RoomState,
  isMicMuted: boolean,
  { now, myUserId }: Moment,
): Partial<RoomState> {
  if (isMicMuted === state.isMicMuted) return { isMicClosedBySpeaker: false };
  return {
    isMicMuted,
    isMicClosedBySpeaker: false,
    micPressedAt: now,
    mutedUsers: myUserId ? withEntry(state.mutedUsers, myUserId, isMicMuted) : state.mutedUsers,
  };
}

/** The user's button for the sound of the room. It gives back the microphone that it had closed. */
export function withSpeakerMuted(
  state: RoomState,
  isSpeakerMuted: boolean,
  moment: Moment,
): Partial<RoomState> {
  if (isSpeakerMuted === state.isSpeakerMuted) return {};
  const opensMic = !isSpeakerMuted && state.isMicClosedBySpeaker;
  return {
    isSpeakerMuted,
    speakerPressedAt: moment.now,
    ...(opensMic ? withMicMuted(state, false, moment) : {}),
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
  return {
    isSpeakerMuted: true,
    isMicMuted: true,
    isMicClosedBySpeaker: true,
    mutedUsers: withEntry(state.mutedUsers, userId, true),
  };
}
