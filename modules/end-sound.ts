import type { AudioPlayer } from 'expo-audio';

/**
 * Ends a player that `createAudioPlayer` made. Only `release` frees it: Android gives the whole application a
 * few dozen players, voices included.
 */
export function endSound(player: AudioPlayer): void {
  try {
    player.pause();
    player.remove();
    player.release();
  } catch {
    // It has already been released.
  }
}
