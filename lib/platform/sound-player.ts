import { type AudioPlayer, type AudioStatus, createAudioPlayer } from 'expo-audio';
import { useEffect, useRef, useState } from 'react';
import { endSound } from '@/modules/end-sound';
import { useEvent } from '../use-event';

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

const STATUS = 'playbackStatusUpdate';

/** The player that was started last. */
let latest: AudioPlayer | null = null;

export const pauseSound = (): void => latest?.pause();

/**
 * Plays one recording. Stops when another one starts, or when the component unmounts. Making a player holds up the whole
 * application for a moment. So in a list, use `isLazy`: the file is then loaded at the first press.
 */
export function useSoundPlayer(address: string | null, isLazy = false): SoundPlayer {
  const player = useRef<AudioPlayer>(null);
  const [status, setStatus] = useState<AudioStatus | null>(null);
  /** Android reports an error only once: the next status comes a moment later, and has none. */
  const [error, setError] = useState<string | null>(null);
  const { playing = false, currentTime = 0, duration = 0 } = status ?? {};
  const hasEnded = status?.didJustFinish || (duration > 0 && currentTime >= duration);

  const open = useEvent((): AudioPlayer => {
    const opened = createAudioPlayer(address, { updateInterval: 200 });
    opened.addListener(STATUS, (reported) => {
      setStatus(reported);
      if (reported.error) setError(reported.error);
    });
    setStatus(opened.currentStatus);
    player.current = opened;
    return opened;
  });
  useEffect(() => {
    if (address && !isLazy) open();
    return () => {
      const opened = player.current;
      if (!opened) return;
      player.current = null;
      // A released player can't be paused any more.
      if (latest === opened) latest = null;
      opened.removeAllListeners(STATUS);
      endSound(opened);
      setStatus(null);
      setError(null);
    };
  }, [address, isLazy]);

  const reload = () => {
    setError(null);
    player.current?.replace(address);
  };
  const toggle = async () => {
    if (!address) return;
    const sound = player.current ?? open();
    if (playing) return sound.pause();
    if (latest !== sound) latest?.pause();
    latest = sound;
    // A player that has failed stays silent until the file is loaded again.
    if (error) reload();
    else if (hasEnded) await sound.seekTo(0);
    if (latest === sound) sound.play();
  };
  return {
    isPlaying: playing,
    isLoaded: status?.isLoaded ?? false,
    error,
    position: currentTime,
    duration,
    toggle,
    pause: () => player.current?.pause(),
    reload,
  };
}
