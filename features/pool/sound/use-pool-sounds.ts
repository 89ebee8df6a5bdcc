import { useEffect } from 'react';
import { playGameSfx, prepareSfx } from '@/lib/assets/sounds';

/** Pool uses the same sound files as Carrom. */
const SOUNDS = {
  start: 'sounds/carrom/start_battle',
  strike: 'sounds/carrom/hit_out',
  hit: 'sounds/carrom/ball_collider_with_ball',
  rail: 'sounds/carrom/ball_collider_with_wall',
  pocket: 'sounds/carrom/color_ball_in_hole',
  foul: 'sounds/carrom/cue_ball_in_hole',
  turn: 'sounds/carrom/change_round',
  // Loaded with the others, but not played yet.
  reborn: 'sounds/carrom/cue_ball_reborn',
  place: 'sounds/carrom/move_operation_area',
};
const DEFAULT_VOLUME = 0.7;
/** In metres per second. Faster impacts are not louder. */
const FULL_SPEED = 2.5;

/** Silent while the room's speaker is muted. */
export const playPoolSound = (sound: keyof typeof SOUNDS, volume = DEFAULT_VOLUME): void =>
  playGameSfx(SOUNDS[sound], volume);

export const impactVolume = (speed: number): number => 0.25 + 0.5 * Math.min(1, speed / FULL_SPEED);

/** Prepares the sounds when the game opens. */
export function usePoolSounds(): void {
  useEffect(() => {
    // An inaudible sound wakes the phone's audio output, so that the first stroke is heard at once.
    void Promise.allSettled(Object.values(SOUNDS).map(prepareSfx)).then(() => playPoolSound('hit', 0.001));
  }, []);
}
