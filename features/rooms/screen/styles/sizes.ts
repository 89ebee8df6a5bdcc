import { Dimensions, type TextStyle, type ViewStyle } from 'react-native';

/** A scale, and functions that apply it to lengths and font sizes. */
export interface Sizes {
  scale: number;
  /** Scales a length. */
  s: (length: number) => number;
  /** Scales a font size, but keeps it legible. */
  f: (size: number) => number;
}

export const view = (style: ViewStyle): ViewStyle => style;
export const text = (style: TextStyle): TextStyle => style;

/** The height that the dimmed area above the composer needs at most. */
export const COMPOSER_OVERLAY_HEIGHT = 1.5 * Dimensions.get('window').height;
