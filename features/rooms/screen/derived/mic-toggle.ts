/*
 * Handles a press of the microphone button: reads the store at that moment, lets the audio reducer
 * decide the next state, then updates the store and tells the room.
 */
import { reduceAudioControlState } from '@/features/voice/audio-control';
import { session } from '@/lib/session';
import { useRoomStore } from '@/store/room.store';

export type SendToRoom = (message: object) => boolean;

/** The user's microphone button. Works on what is true now, not on what was drawn last. */
export function toggleMic(send: SendToRoom): void {
  const { isSpeakerMuted, isMicMuted, setSpeakerMuted, setMicMuted, setUserMicMuted } =
    useRoomStore.getState();
  const myUserId = session.userId();
  const next = reduceAudioControlState(
    { isSpeakerOn: !isSpeakerMuted, isMicOn: !isMicMuted, micIntentOn: !isMicMuted },
    { type: 'TOGGLE_MIC' },
  );
  // One flag means on, the other muted, so equal values mean a change: muted (true) and next on
  // (true) unmutes the speaker.
  if (next.isSpeakerOn === isSpeakerMuted) {
    setSpeakerMuted(!next.isSpeakerOn);
    send({ type: 'SPEAKER_STATE', isMuted: !next.isSpeakerOn });
  }
  const isMuted = !next.isMicOn;
  setMicMuted(isMuted);
  if (!myUserId) return;
  setUserMicMuted(myUserId, isMuted);
  send({ type: 'MIC_STATE', userId: myUserId, isMuted });
}
