import { type AudioPlayer, type AudioSource, createAudioPlayer } from 'expo-audio';
import { useEffect, useState } from 'react';
import { isRoomAudioAllowed } from '@/features/voice/audio-gate';
import type { WinTier } from './win-tier';

const FILES = {
  click: require('@/assets/games/gem-cascade/sounds/click_001.mp3'),
  land: require('@/assets/games/gem-cascade/sounds/impactMetal_000.mp3'),
  line: require('@/assets/games/gem-cascade/sounds/forceField_000.mp3'),
  burst: require('@/assets/games/gem-cascade/sounds/zap1.mp3'),
  step0: require('@/assets/games/gem-cascade/sounds/phaserUp1.mp3'),
  step1: require('@/assets/games/gem-cascade/sounds/phaserUp2.mp3'),
  step2: require('@/assets/games/gem-cascade/sounds/phaserUp3.mp3'),
  step3: require('@/assets/games/gem-cascade/sounds/powerUp1.mp3'),
  step4: require('@/assets/games/gem-cascade/sounds/powerUp2.mp3'),
  countup: require('@/assets/games/gem-cascade/sounds/chips-stack-1.mp3'),
  nice: require('@/assets/games/gem-cascade/sounds/jingles_HIT00.mp3'),
  great: require('@/assets/games/gem-cascade/sounds/jingles_HIT03.mp3'),
  super: require('@/assets/games/gem-cascade/sounds/jingles_STEEL03.mp3'),
  mega: require('@/assets/games/gem-cascade/sounds/jingles_STEEL06.mp3'),
} satisfies Record<string, AudioSource>;

type Sound = keyof typeof FILES;

/** A sound is loaded when it is first heard; those that nobody wins cost nothing. */
class GemSounds {
  private readonly players = new Map<Sound, AudioPlayer>();

  readonly playStep = (step: number) =>
    this.play(`step${Math.max(0, Math.min(4, step)) as 0 | 1 | 2 | 3 | 4}`);
  readonly playBurst = () => this.play('burst');
  readonly playLand = () => this.play('land');
  readonly playLine = () => this.play('line');
  readonly playClick = () => this.play('click');
  readonly playCountup = () => this.play('countup');
  readonly playWinTier = (tier: WinTier) => {
    if (tier !== 'none') this.play(tier);
  };

  release(): void {
    for (const player of this.players.values()) {
      try {
        player.remove();
      } catch {
        // It has gone already.
      }
    }
    this.players.clear();
  }

  private async play(sound: Sound): Promise<void> {
    if (!isRoomAudioAllowed()) return;
    try {
      let player = this.players.get(sound);
      if (!player) {
        player = createAudioPlayer(FILES[sound]);
        this.players.set(sound, player);
      }
      await player.seekTo(0);
      player.play();
    } catch {
      // The gems fall silently.
    }
  }
}

export function useGemCascadeSounds() {
  const [sounds] = useState(() => new GemSounds());
  useEffect(() => () => sounds.release(), [sounds]);
  return sounds;
}
