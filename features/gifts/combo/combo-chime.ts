// The sound of the combo button. Its pitch rises in eight steps.
import { type AudioPlayer, createAudioPlayer } from 'expo-audio';
import { getPadCdnUrl, isSoundboardMuted } from '@/features/rooms/soundboard-player';
import { audioSourceRegistry } from '@/features/voice/audio-source-registry';
import { logger } from '@/lib/logger';
import { onAppStateChange } from '@/lib/platform/app-state';
import { endSound } from '@/modules/end-sound';

export const MIN_PLAYBACK_RATE = 1;
export const MAX_PLAYBACK_RATE = 1.5;
export const MAX_CHIME_PITCH_STEPS = 8;
const VOLUME = 0.5;

let player: AudioPlayer | null = null;
let unregister: (() => void) | null = null;

export function getComboChimeRate(count: number): number {
  const steps = MAX_CHIME_PITCH_STEPS - 1;
  const step = Math.min(Math.max(0, count - 1), steps);
  const rate = MIN_PLAYBACK_RATE + (step / steps) * (MAX_PLAYBACK_RATE - MIN_PLAYBACK_RATE);
  return Math.round(rate * 1000) / 1000;
}

export const getDingAudioUri = (): string => getPadCdnUrl('ding');

/** Returns the same player for all taps. */
export function getOrCreateComboPlayer(): AudioPlayer | null {
  if (player) return player;
  try {
    player = createAudioPlayer(getDingAudioUri());
    player.volume = VOLUME;
    // By default the phone corrects the pitch, and only the speed would change.
    player.shouldCorrectPitch = false;
    unregister = audioSourceRegistry.register({
      id: 'gift-combo-chime',
      type: 'gift-sound',
      setMuted: (isMuted) => isMuted && releaseComboChime(),
      stop: releaseComboChime,
    });
  } catch (error) {
    logger.error('[ComboChime] Failed to create audio player:', error);
  }
  return player;
}

/** Returns false if no sound was played. */
export function playComboChime(count: number): boolean {
  if (isSoundboardMuted() || audioSourceRegistry.isSpeakerMuted()) return false;
  try {
    const ding = getOrCreateComboPlayer();
    if (!ding) return false;
    ding.setPlaybackRate(getComboChimeRate(count));
    ding.seekTo(0).catch(() => {});
    ding.play();
    return true;
  } catch (error) {
    logger.error('[ComboChime] playComboChime error:', error);
    return false;
  }
}

export function releaseComboChime(): void {
  unregister?.();
  unregister = null;
  if (player) endSound(player);
  player = null;
}

onAppStateChange((state) => {
  if (state !== 'active') releaseComboChime();
});
