/*
 * Loads the sounds of the game as one set and wraps them in named functions, so that callers don't
 * need to know the file keys. The win tiers and the cascade steps are mapped to keys here.
 */
import { useSoundSet } from '@/hooks/use-sound-set';
import type { WinTier } from './win-tier';

/**
 * Metro needs literal paths in `require`, so they can't be built from a name. The last four keys
 * must match the win tiers.
 */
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
};

export function useGemCascadeSounds() {
  const { play } = useSoundSet(FILES);
  return {
    // Steps count from 0. The fifth step and later ones share the last sound: step 7 plays
    // `step4`.
    playStep: (step: number) => play(`step${Math.max(0, Math.min(4, step)) as 0 | 1 | 2 | 3 | 4}`),
    playBurst: () => play('burst'),
    playLand: () => play('land'),
    playLine: () => play('line'),
    playClick: () => play('click'),
    playCountup: () => play('countup'),
    playWinTier: (tier: WinTier) => {
      // A spin without a win tier has no sound file.
      if (tier !== 'none') void play(tier);
    },
  };
}
