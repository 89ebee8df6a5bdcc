// A gradient as part of a view's own background: no further view to create, lay out and clip. The widgets of this
// folder are drawn by the hundred, so it counts.
import type { ViewStyle } from 'react-native';

/** Layers as CSS writes them, the topmost first. */
export function gradient(...layers: string[]): ViewStyle {
  const image = layers.join(', ');
  // The phone and the browser know it by different names, and each passes over the other's.
  return { experimental_backgroundImage: image, backgroundImage: image } as ViewStyle;
}

const towards = (side: string) => (colors: readonly string[]) =>
  `linear-gradient(to ${side}, ${colors.join(', ')})`;

export const diagonal = towards('bottom right');
export const counterDiagonal = towards('bottom left');
export const across = towards('right');
export const down = towards('bottom');

export const white = (opacity: number): string => `rgba(255, 255, 255, ${opacity})`;
