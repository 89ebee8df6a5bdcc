import { type AudioPlayer, useAudioPlayer, useAudioPlayerStatus } from 'expo-audio';
import { useEffect, useState } from 'react';

export interface SoundPlayer {
  isPlaying: boolean;
  isLoaded: boolean;
  /** The phone's error message for the file. */
  error: string | null;
  /** In seconds. */
  position: number;
  /** In seconds; 0 until it is known. Some recordings have no duration. */
  duration: number;
  /** Pauses or continues. After the end, starts again. */
  toggle: () => void;
  pause: () => void;
  /** Loads the file again. */
  reload: () => void;
}

/** The player that was started last. */
let latest: AudioPlayer | null = null;

/** Plays one recording. Stops when another one starts, or when the component unmounts. */
export function useSoundPlayer(address: string | null): SoundPlayer {
  const player = useAudioPlayer(address, { updateInterval: 200 });
  const status = useAudioPlayerStatus(player);
  const { playing, currentTime, duration, didJustFinish, isLoaded, error } = status;
  /** The status at the last `reload`. The player still reports its error until the file has loaded or failed again. */
  const [statusBeforeReload, setStatusBeforeReload] = useState<typeof status>();
  const hasEnded = didJustFinish || (duration > 0 && currentTime >= duration);
  const toggle = async () => {
    if (playing) return player.pause();
    if (latest !== player) latest?.pause();
    latest = player;
    if (hasEnded) await player.seekTo(0);
    if (latest === player) player.play();
  };
  useEffect(
    () => () => {
      // A released player can't be paused any more.
      if (latest === player) latest = null;
    },
    [player],
  );
  return {
    isPlaying: playing,
    isLoaded,
    error: (status !== statusBeforeReload && error) || null,
    position: currentTime,
    duration,
    toggle,
    pause: () => player.pause(),
    reload: () => {
      setStatusBeforeReload(status);
      player.replace(address);
    },
  };
}
