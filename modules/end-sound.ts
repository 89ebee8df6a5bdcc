import type { AudioPlayer } from 'expo-audio';

/**
 * Ends a player that `createAudioPlayer` made. Only released it gives back what it holds of the phone, which has a few dozen
 * players for the whole application, voices among them.
 */
export function endSound(player: AudioPlayer): void {
  try {
    player.pause();
    player.remove();
    player.release();
  } catch {
    // It has gone already.
  }
}
