import type { ViewStyle } from 'react-native';

/**
 * For everything that has the same direction in all languages: digits, moving light on a badge, frames around
 * pictures. Don't use it in `StyleSheet.create`, because its web version doesn't know the property.
 */
export const leftToRight: ViewStyle = { direction: 'ltr' };
