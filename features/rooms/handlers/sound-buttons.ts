// The room's buttons for the microphone and the speaker. They work on what is true now, not on what was drawn last.
import { reduceAudioControlState } from '@/features/voice/audio-control';
import { useInAppToastStore } from '@/lib/alert';
import { t } from '@/lib/i18n/i18n';
import { session } from '@/lib/session';
import { useRoomStore } from '@/store/room.store';
import { isMicClosed, silencedBy } from '../microphone';
import { sendToRoom } from './send-to-room';

function explain(silencer: 'standing' | 'host'): void {
  const [title, body] =
    silencer === 'host'
      ? [t('rooms:mutedTitle'), t('rooms:mutedBody')]
      : [t('rooms:micOffTitle'), t('rooms:micOffBody')];
  useInAppToastStore.getState().showToast({ type: 'general', title, body });
}

export function toggleMic(): void {
  const state = useRoomStore.getState();
  const silencer = silencedBy(state);
  if (silencer) {
    explain(silencer);
    return;
  }

  const { isSpeakerMuted, setSpeakerMuted, setMicMuted, setUserMicMuted } = state;
  const myUserId = session.userId();
  const isMicOn = !isMicClosed(state);
  const next = reduceAudioControlState(
    { isSpeakerOn: !isSpeakerMuted, isMicOn, micIntentOn: isMicOn },
    { type: 'TOGGLE_MIC' },
  );
  // Who hears nothing is not heard either: to talk is to listen again.
  const isDeaf = !next.isSpeakerOn && !next.isMicOn;
  if (isDeaf !== isSpeakerMuted) {
    setSpeakerMuted(isDeaf);
    sendToRoom({ type: 'SPEAKER_STATE', isMuted: isDeaf });
  }
  const isMuted = !next.isMicOn;
  setMicMuted(isMuted);
  if (!myUserId) return;
  setUserMicMuted(myUserId, isMuted);
  sendToRoom({ type: 'MIC_STATE', userId: myUserId, isMuted });
}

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
