// The room's microphone and speaker buttons. They act on the current state, not on the last render.
import { reduceAudioControlState } from '@/features/voice/audio-control';
import { showAppToast } from '@/lib/alert';
import { t } from '@/lib/i18n/i18n';
import { session } from '@/lib/session';
import { useRoomStore } from '@/store/room.store';
import { isMicClosed, silencedBy } from '../microphone';
import { sendToRoom } from './send-to-room';

function explain(silencer: 'standing' | 'host'): void {
  if (silencer === 'host') showAppToast(t('rooms:mutedTitle'), t('rooms:mutedBody'));
  else showAppToast(t('rooms:micOffTitle'), t('rooms:micOffBody'));
}

/**
 * If something other than the user's own choice silences the microphone, a press changes no state
 * and sends nothing: it explains the reason in a toast.
 */
export function toggleMic(): void {
  const state = useRoomStore.getState();
  const silencer = silencedBy(state);
  if (silencer) {
    explain(silencer);
    return;
  }

  const { isSpeakerMuted, setSpeakerMuted, setMicMuted, setUserMicMuted } = state;
  const myUserId = session.userId();
  // Taken from `isMicClosed` and not from `isMicMuted`, so a press starts from what the button
  // shows.
  const isMicOn = !isMicClosed(state);
  const next = reduceAudioControlState(
    { isSpeakerOn: !isSpeakerMuted, isMicOn, micIntentOn: isMicOn },
    { type: 'TOGGLE_MIC' },
  );
  // Turning the microphone on also turns the speaker on, because users who talk must be able to listen.
  const isDeaf = !next.isSpeakerOn && !next.isMicOn;
  // The speaker is written and announced only if this press changes it. With the speaker off and
  // the microphone turned on, `isDeaf` is false and `isSpeakerMuted` true, so the speaker is
  // turned on.
  if (isDeaf !== isSpeakerMuted) {
    setSpeakerMuted(isDeaf);
    sendToRoom({ type: 'SPEAKER_STATE', isMuted: isDeaf });
  }
  const isMuted = !next.isMicOn;
  setMicMuted(isMuted);
  // Without a user id the choice is kept on this phone, but neither the user's seat nor the room
  // hears of it.
  if (!myUserId) return;
  setUserMicMuted(myUserId, isMuted);
  sendToRoom({ type: 'MIC_STATE', userId: myUserId, isMuted });
}

/**
 * Uses the user's own microphone choice as input and takes only the speaker from the result, so
 * `isMicMuted` stays as it was.
 */
export function toggleSpeaker(): void {
  const { isSpeakerMuted, isMicMuted, setSpeakerMuted } = useRoomStore.getState();
  const isMicOn = !isMicMuted;
  const { isSpeakerOn } = reduceAudioControlState(
    { isSpeakerOn: !isSpeakerMuted, isMicOn, micIntentOn: isMicOn },
    { type: 'TOGGLE_SPEAKER' },
  );
  setSpeakerMuted(!isSpeakerOn);
  sendToRoom({ type: 'SPEAKER_STATE', isMuted: !isSpeakerOn });
}
