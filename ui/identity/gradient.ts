// Draws a gradient as part of a view's own background, which saves a view. This counts, because the widgets
// in this folder are rendered by the hundred.
import type { ViewStyle } from 'react-native';
import { gradients } from '../theme';

/** Takes layers in CSS syntax, the topmost first. */
export function gradient(...layers: string[]): ViewStyle {
  const image = layers.join(', ');
  // Phones and browsers use different names for this property, and ignore each other's.
  return { experimental_backgroundImage: image, backgroundImage: image } as ViewStyle;
}

const towards = (side: string) => (colors: readonly string[]) =>
  `linear-gradient(to ${side}, ${colors.join(', ')})`;

export const diagonal = towards('bottom right');
export const counterDiagonal = towards('bottom left');
export const across = towards('right');
export const down = towards('bottom');

/** The background of golden buttons. */
export const golden = gradient(diagonal(gradients.gold));

export const white = (opacity: number): string => `rgba(255, 255, 255, ${opacity})`;
