// Games are drawn for a phone 390 points wide, narrower than the canvas of the other screens.
import { useWindowDimensions } from 'react-native';
import { scaledLength, scaledWithFloor, scaleFor, windowWidth } from '@/ui/scale';

export const BASE_GAME_WIDTH = 390;
export const MIN_GAME_SCALE = 0.8;
export const MAX_GAME_SCALE = 1.25;
export const MIN_GAME_FONT_SP = 11;
/** How far the phone's own setting may enlarge the letters of a game. */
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
  s: (size: number) => number;
  fs: (size: number, minimum?: number) => number;
  /** For every text of a game. */
  fontProps: typeof fontProps;
}

/** The scale of the current window; follows its changes. */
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
