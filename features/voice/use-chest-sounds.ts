import { useAudioPlayer } from 'expo-audio';
import { isRoomAudioAllowed } from './audio-gate';

/** Plays the sound of a chest that opens, with or without a reward. Silent while the room's sound is off. */
export function useChestSounds(): (hasReward: boolean) => Promise<void> {
  const full = useAudioPlayer(require('@/assets/sounds/ludo/treasure_cheat_open_full.mp3'));
  const empty = useAudioPlayer(require('@/assets/sounds/ludo/treasure_cheat_open_empty.mp3'));
  return async (hasReward) => {
    if (!isRoomAudioAllowed()) return;
    const player = hasReward ? full : empty;
    try {
      await player.seekTo(0);
      player.play();
    } catch {
      // The chest opens without sound.
    }
  };
}
