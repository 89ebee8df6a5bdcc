import { useEffect } from 'react';
import { playGameSfx, prepareSfx } from '@/lib/assets/sounds';

const sounds = {
  start: 'sounds/carrom/start_battle',
  shoot: 'sounds/carrom/hit_out',
  pocket: 'sounds/carrom/color_ball_in_hole',
  queen: 'sounds/carrom/red_ball_in_hole_fly',
  foul: 'sounds/carrom/cue_ball_in_hole',
  turn: 'sounds/carrom/change_round',
  place: 'sounds/carrom/move_operation_area',
  hit: 'sounds/carrom/ball_collider_with_ball',
  wall: 'sounds/carrom/ball_collider_with_wall',
  covered: 'sounds/carrom/red_ball_covered',
  reborn: 'sounds/carrom/cue_ball_reborn',
};

/** Plays nothing while the room's speaker is muted. */
export const playCarromSound = (sound: keyof typeof sounds, volume = 0.7): void =>
  playGameSfx(sounds[sound], volume);

/** Loads the sounds when the board opens. */
export function useCarromSounds(): void {
  useEffect(() => {
    // An inaudible sound starts the audio player, so that the first audible one plays without delay.
    void Promise.allSettled(Object.values(sounds).map(prepareSfx)).then(() => playCarromSound('hit', 0.001));
  }, []);
}
