import { type AudioPlayer, type AudioSource, createAudioPlayer } from 'expo-audio';
import { useEffect, useState } from 'react';
import { useRoomStore } from '@/store/room.store';

const FILES = {
  slide: require('@/assets/games/teen-patti/sounds/card_slide.mp3'),
  place: require('@/assets/games/teen-patti/sounds/card_place.mp3'),
  fan: require('@/assets/games/teen-patti/sounds/card_fan.mp3'),
  chips: require('@/assets/games/teen-patti/sounds/chips_stack.mp3'),
  win: require('@/assets/games/teen-patti/sounds/win.mp3'),
} satisfies Record<string, AudioSource>;

export type TeenPattiSound = keyof typeof FILES;

/** A sound is loaded when it is first heard. */
class TeenPattiSounds {
  private readonly players = new Map<TeenPattiSound, AudioPlayer>();

  play = async (sound: TeenPattiSound): Promise<void> => {
    if (useRoomStore.getState().isSpeakerMuted) return;
    try {
      let player = this.players.get(sound);
      if (!player) {
        player = createAudioPlayer(FILES[sound]);
        this.players.set(sound, player);
      }
      await player.seekTo(0);
      player.play();
    } catch {
      // The cards fall silently.
    }
  };

  release(): void {
    for (const player of this.players.values()) {
      try {
        player.pause();
        player.remove();
      } catch {
        // It has gone already.
      }
    }
    this.players.clear();
  }
}

export function useTeenPattiSounds() {
  const [sounds] = useState(() => new TeenPattiSounds());
  useEffect(() => () => sounds.release(), [sounds]);
  return sounds;
}
