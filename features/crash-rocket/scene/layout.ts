/*
 * Fits the game's window into the screen at a fixed aspect ratio and derives the factor that turns
 * design units into screen lengths.
 */
import { useWindowDimensions } from 'react-native';

/** The window of the game is drawn in these units. */
export const BASE_W = 576;
export const BASE_H = 905;
/**
 * Equals 576 / 905, so it must change together with the base sizes.
 */
export const ASPECT_RATIO = 0.63646408839779;
const MOST_OF_HEIGHT = 0.94;

export function computeCrashRocketLayout(width: number, height: number) {
  // True if the full width fits: 390 by 844 needs a height of about 613, below the limit of 793,
  // so the scale is 390 / 576, or about 0.68.
  const isTall = width / ASPECT_RATIO <= MOST_OF_HEIGHT * height;
  const modalHeight = isTall ? width / ASPECT_RATIO : MOST_OF_HEIGHT * height;
  const modalWidth = isTall ? width : modalHeight * ASPECT_RATIO;
  const modalScale = modalWidth / BASE_W;
  return { modalWidth, modalHeight, modalScale, u: (units: number) => units * modalScale };
}

export type RocketLayout = ReturnType<typeof computeCrashRocketLayout>;

export function useCrashRocketLayout(): RocketLayout {
  const { width, height } = useWindowDimensions();
  return computeCrashRocketLayout(width, height);
}
