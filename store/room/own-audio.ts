// The own microphone. The user's button opens and closes it, and so does taking or leaving a seat. The server may close
// it, but never open it: what it says may be older than the user's last press.
import type { RoomState } from './state';

/** So long an answer of the server may still be about the time before the button was pressed. */
const ECHO_MS = 3000;

export interface Moment {
  now: number;
  myUserId: string | null;
  /** A new text at every call. */
  newId: () => string;
}

/** Whether the microphone is muted after the server has told where the user sits, and perhaps `saidMuted`. */
export function ownMicAfter(
  state: RoomState,
  { now }: Moment,
  isSeated: boolean,
  saidMuted: boolean | undefined,
): boolean {
  if (!isSeated) return true;
  if (!state.isSeated) return state.isSpeakerMuted || (saidMuted ?? true);
  return state.isMicMuted || (saidMuted === true && now - state.micPressedAt >= ECHO_MS);
}
