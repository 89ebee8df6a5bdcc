import type { ViewStyle } from 'react-native';

/**
 * For what keeps its sides in every language: digits, a light that runs over a badge, a frame around a picture. Not
 * for `StyleSheet.create`, whose browser form does not know the property.
 */
export const leftToRight: ViewStyle = { direction: 'ltr' };
