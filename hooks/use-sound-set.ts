import { type AudioPlayer, type AudioSource, createAudioPlayer } from 'expo-audio';
import { useEffect, useState } from 'react';
import { currentAppState } from '@/lib/platform/app-state';
import { endSound } from '@/modules/end-sound';
import { useRoomStore } from '@/store/room.store';

/** Loads each sound when it is first played. */
class SoundSet<Name extends string> {
  private readonly players = new Map<Name, AudioPlayer>();

  constructor(private readonly files: Record<Name, AudioSource>) {}

  readonly play = async (name: Name): Promise<void> => {
    if (useRoomStore.getState().isSpeakerMuted || currentAppState() !== 'active') return;
    try {
      let player = this.players.get(name);
      if (!player) {
        player = createAudioPlayer(this.files[name]);
        this.players.set(name, player);
      }
      await player.seekTo(0);
      player.play();
    } catch {
      // The game continues without the sound.
    }
  };

  release(): void {
    for (const player of this.players.values()) endSound(player);
    this.players.clear();
  }
}

/** The short sounds of a game, released with its component. Silent in the background and in a muted room. */
export function useSoundSet<Name extends string>(files: Record<Name, AudioSource>) {
  const [sounds] = useState(() => new SoundSet(files));
  useEffect(() => () => sounds.release(), [sounds]);
  return sounds;
}
