// Games are designed for a width of 390 points, unlike other screens.
import { useWindowDimensions } from 'react-native';
import { scaledLength, scaledWithFloor, scaleFor, windowWidth } from '@/ui/scale';

export const BASE_GAME_WIDTH = 390;
export const MIN_GAME_SCALE = 0.8;
export const MAX_GAME_SCALE = 1.25;
export const MIN_GAME_FONT_SP = 11;
/** Limits the phone's font scaling in games. */
export const MAX_FONT_SCALE_MULTIPLIER = 1.25;

const USUAL_HEIGHT = 844;

export const getGameScale = (width: number | undefined = windowWidth()): number =>
  scaleFor(width, BASE_GAME_WIDTH, MIN_GAME_SCALE, MAX_GAME_SCALE);

export const sGame = (size: number, width?: number): number => scaledLength(size, getGameScale(width));

export const fsGame = (size: number, minimum = MIN_GAME_FONT_SP, width?: number): number =>
  scaledWithFloor(size, getGameScale(width), minimum);

const fontProps = { maxFontSizeMultiplier: MAX_FONT_SCALE_MULTIPLIER } as const;

export interface GameScale {
  scale: number;
  width: number;
  height: number;
  /** Scales a length. */
  s: (size: number) => number;
  /** Scales a font size. */
  fs: (size: number, minimum?: number) => number;
  /** Pass these to all texts of a game. */
  fontProps: typeof fontProps;
}

/** The scale for the current window size. */
export function useGameScale(): GameScale {
  const window = useWindowDimensions();
  const isKnown = window?.width > 0;
  const width = isKnown ? window.width : BASE_GAME_WIDTH;
  return {
    scale: getGameScale(width),
    width,
    height: isKnown ? window.height : USUAL_HEIGHT,
    s: (size) => sGame(size, width),
    fs: (size, minimum) => fsGame(size, minimum, width),
    fontProps,
  };
}
