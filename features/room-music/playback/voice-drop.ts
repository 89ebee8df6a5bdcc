// The voice stays out of the microphone's sound while anybody says so.
import { musicMixer } from '@/modules/tavrio-music-mixer';

const reasons = { isMicMuted: false, isVoiceForbidden: false };

const apply = () => musicMixer.setDropVoice(reasons.isMicMuted || reasons.isVoiceForbidden);

export function setMicMutedForMixer(isMicMuted: boolean): void {
  reasons.isMicMuted = isMicMuted;
  apply();
}

/** The voice connection's word. */
export function setMusicMixerDropVoice(isDropped: boolean): void {
  reasons.isVoiceForbidden = isDropped;
  apply();
}

export function keepVoice(): void {
  Object.assign(reasons, { isMicMuted: false, isVoiceForbidden: false });
  apply();
}
