// Keeps the voice of a muted user out of the microphone track, which stays open for the music.
import { musicMixer } from '@/modules/tavrio-music-mixer';

const reasons = { isMicMuted: false, isVoiceForbidden: false };

const apply = () => musicMixer.setDropVoice(reasons.isMicMuted || reasons.isVoiceForbidden);

export function setMicMutedForMixer(isMicMuted: boolean): void {
  reasons.isMicMuted = isMicMuted;
  apply();
}

/** Set by the voice connection. */
export function setMusicMixerDropVoice(isDropped: boolean): void {
  reasons.isVoiceForbidden = isDropped;
  apply();
}

export function keepVoice(): void {
  Object.assign(reasons, { isMicMuted: false, isVoiceForbidden: false });
  apply();
}
