// Keeps the voice of a muted user out of the microphone track, which stays open for the music.
import { musicMixer } from '@/modules/tavrio-music-mixer';

const reasons = { isMicMuted: false, isDroppedByConnection: false };

const apply = () => musicMixer.setDropVoice(reasons.isMicMuted || reasons.isDroppedByConnection);

export function setMicMutedForMixer(isMicMuted: boolean): void {
  reasons.isMicMuted = isMicMuted;
  apply();
}

/** Called by the voice connection, which also drops the voice of users who may not speak. */
export function setMusicMixerDropVoice(isDropped: boolean): void {
  reasons.isDroppedByConnection = isDropped;
  apply();
}

/** Lets the voice through again, when the mixer stops. */
export function keepVoice(): void {
  Object.assign(reasons, { isMicMuted: false, isDroppedByConnection: false });
  apply();
}
