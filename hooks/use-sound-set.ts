import { type AudioPlayer, type AudioSource, createAudioPlayer } from 'expo-audio';
import { useEffect, useState } from 'react';
import { endSound } from '@/modules/end-sound';
import { useRoomStore } from '@/store/room.store';

/** A sound is loaded when it is first heard: those that nobody hears cost nothing. */
class SoundSet<Name extends string> {
  private readonly players = new Map<Name, AudioPlayer>();

  constructor(private readonly files: Record<Name, AudioSource>) {}

  readonly play = async (name: Name): Promise<void> => {
    if (useRoomStore.getState().isSpeakerMuted) return;
    try {
      let player = this.players.get(name);
      if (!player) {
        player = createAudioPlayer(this.files[name]);
        this.players.set(name, player);
      }
      await player.seekTo(0);
      player.play();
    } catch {
      // The game goes on silently.
    }
  };

  release(): void {
    for (const player of this.players.values()) endSound(player);
    this.players.clear();
  }
}

/** The short sounds of a game, for as long as its component is there. Silent while the room's speaker is muted. */
export function useSoundSet<Name extends string>(files: Record<Name, AudioSource>) {
  const [sounds] = useState(() => new SoundSet(files));
  useEffect(() => () => sounds.release(), [sounds]);
  return sounds;
}
