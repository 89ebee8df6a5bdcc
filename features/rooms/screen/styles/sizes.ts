import { Dimensions, type TextStyle, type ViewStyle } from 'react-native';
import { REFERENCE_WIDTH } from '@/ui/scale';

/** What the styles of one scale are made with. */
export interface Sizes {
  scale: number;
  /** The window is narrower than 390 points. */
  isCompact: boolean;
  /** A length. */
  s: (length: number) => number;
  /** A font size: it never falls below 11, and what is smaller at full scale never shrinks. */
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

/** As tall as the composer's dimming ever has to reach. */
export const COMPOSER_HEIGHT = 1.5 * Dimensions.get('window').height;
