/*
 * Lists the game's sounds for the shared sound hook, and derives the type of their names from that
 * list, so a new entry extends both.
 */
import { useSoundSet } from '@/hooks/use-sound-set';

const FILES = {
  slide: require('@/assets/games/teen-patti/sounds/card_slide.mp3'),
  place: require('@/assets/games/teen-patti/sounds/card_place.mp3'),
  fan: require('@/assets/games/teen-patti/sounds/card_fan.mp3'),
  chips: require('@/assets/games/teen-patti/sounds/chips_stack.mp3'),
  win: require('@/assets/games/teen-patti/sounds/win.mp3'),
};

export type TeenPattiSound = keyof typeof FILES;

export const useTeenPattiSounds = () => useSoundSet(FILES);
