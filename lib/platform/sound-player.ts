import { useAudioPlayer, useAudioPlayerStatus } from 'expo-audio';
import { useState } from 'react';

export interface SoundPlayer {
  isPlaying: boolean;
  isLoaded: boolean;
  /** What went wrong with the file, in the words of the phone. */
  error: string | null;
  /** In seconds. */
  position: number;
  /** In seconds; 0 until it is known. Some recordings never tell. */
  duration: number;
  /** Pauses, goes on, or begins again after the end. */
  toggle: () => void;
  pause: () => void;
  /** Fetches the file anew. */
  reload: () => void;
}

/** Plays one recording, and falls silent with its component. */
export function useSoundPlayer(address: string | null): SoundPlayer {
  const player = useAudioPlayer(address, { updateInterval: 200 });
  const status = useAudioPlayerStatus(player);
  const { playing, currentTime, duration, didJustFinish, isLoaded, error } = status;
  /** The player goes on telling of the old failure until something comes of the new try. */
  const [overcome, setOvercome] = useState<typeof status>();
  const hasEnded = didJustFinish || (duration > 0 && currentTime >= duration);
  const toggle = async () => {
    if (playing) return player.pause();
    if (hasEnded) await player.seekTo(0);
    player.play();
  };
  return {
    isPlaying: playing,
    isLoaded,
    error: (status !== overcome && error) || null,
    position: currentTime,
    duration,
    toggle,
    pause: () => player.pause(),
    reload: () => {
      setOvercome(status);
      player.replace(address);
    },
  };
}
