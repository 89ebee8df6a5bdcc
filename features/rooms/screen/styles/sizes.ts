import { Dimensions, type TextStyle, type ViewStyle } from 'react-native';
import { REFERENCE_WIDTH } from '@/ui/scale';

/** What is needed to create the styles for one scale. */
export interface Sizes {
  scale: number;
  /** The window is narrower than 390 points. */
  isCompact: boolean;
  /** Scales a length. */
  s: (length: number) => number;
  /** Scales a font size, but not below 11. Sizes that are smaller anyway are not scaled down. */
  f: (size: number) => number;
}

const SMALLEST_FONT = 11;

export const sizesOf = (scale: number): Sizes => {
  const s = (length: number) => (scale === 1 ? length : Math.round(length * scale));
  return {
    scale,
    isCompact: scale < 390 / REFERENCE_WIDTH,
    s,
    f: (size) => (scale === 1 ? size : Math.max(s(size), Math.min(size, SMALLEST_FONT))),
  };
};

export const view = (style: ViewStyle): ViewStyle => style;
export const text = (style: TextStyle): TextStyle => style;

/** The height that the dimmed area above the composer needs at most. */
export const COMPOSER_HEIGHT = 1.5 * Dimensions.get('window').height;
