import { type AudioPlayer, createAudioPlayer } from 'expo-audio';
import { type RefObject, useEffect, useRef } from 'react';
import { useAsset } from '@/lib/assets';
import { endSound } from '@/modules/end-sound';

/** A sound of the asset catalogue, loaded while its effect shows. Null when it cannot be had. */
export function useSound(assetId: string): RefObject<AudioPlayer | null> {
  const url = useAsset(assetId)?.url;
  const sound = useRef<AudioPlayer>(null);
  useEffect(() => {
    if (!url) return;
    try {
      sound.current = createAudioPlayer(url);
    } catch {
      // The effect stays silent.
    }
    return () => {
      if (sound.current) endSound(sound.current);
      sound.current = null;
    };
  }, [url]);
  return sound;
}

/** From its start. Never fails. */
export async function playSound({ current }: RefObject<AudioPlayer | null>): Promise<void> {
  try {
    await current?.seekTo(0);
    current?.play();
  } catch {
    // Nobody misses a tick.
  }
}
