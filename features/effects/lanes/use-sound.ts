/*
 * Gives an effect a ref to one sound and a way to play it whose failure doesn't reach the effect.
 * The hook builds the sound once the asset has a url, with a player of its own or through the
 * functions for encrypted sounds, and both kinds offer the same play and end. When the asset
 * changes or the effect unmounts, the sound is ended and the ref emptied, so a later playSound
 * does nothing.
 */
import { createAudioPlayer } from 'expo-audio';
import { type RefObject, useEffect, useRef } from 'react';
import { useAsset } from '@/lib/assets';
import { isEncryptedAsset } from '@/lib/assets/manifest';
import { playEncryptedSound, prepareSfx, stopEncryptedSound } from '@/lib/assets/sounds';
import { endSound } from '@/modules/end-sound';

interface Sound {
  /** Plays from the start. */
  play(): Promise<unknown>;
  end(): void;
}

function soundAt(url: string): Sound {
  const player = createAudioPlayer(url);
  return {
    play: async () => {
      await player.seekTo(0);
      player.play();
    },
    end: () => endSound(player),
  };
}

function encryptedSound(assetId: string): Sound {
  prepareSfx(assetId).catch(() => {});
  let playing: Promise<string | null> | undefined;
  return {
    play: () => {
      playing = playEncryptedSound(assetId);
      return playing;
    },
    end: async () => {
      // An end during a pending play waits for its id, so a sound that starts late is stopped too.
      const id = await playing;
      if (id) stopEncryptedSound(id);
    },
  };
}

/** A sound of the asset catalogue, loaded while its effect plays. Null if it isn't available. */
export function useSound(assetId: string): RefObject<Sound | null> {
  const asset = useAsset(assetId);
  const url = asset?.url;
  const isEncrypted = asset !== null && isEncryptedAsset(asset);
  const sound = useRef<Sound>(null);
  useEffect(() => {
    if (!url) return;
    try {
      sound.current = isEncrypted ? encryptedSound(assetId) : soundAt(url);
    } catch {
      // The effect plays without sound.
    }
    return () => {
      sound.current?.end();
      sound.current = null;
    };
  }, [assetId, url, isEncrypted]);
  return sound;
}

/** Never rejects. */
export async function playSound({ current }: RefObject<Sound | null>): Promise<void> {
  try {
    await current?.play();
  } catch {
    // The effect plays without sound.
  }
}
