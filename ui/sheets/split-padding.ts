import type { StyleProp, ViewStyle } from 'react-native';

const INSIDE = new Set([
  'padding',
  'paddingTop',
  'paddingBottom',
  'paddingLeft',
  'paddingRight',
  'paddingHorizontal',
  'paddingVertical',
  'paddingStart',
  'paddingEnd',
  'alignItems',
  'alignContent',
  'justifyContent',
  'flexDirection',
  'flexWrap',
  'gap',
  'rowGap',
  'columnGap',
]);

function flatten(style: unknown): Record<string, unknown> {
  if (Array.isArray(style)) return Object.assign({}, ...style.map(flatten));
  return typeof style === 'object' && style !== null ? (style as Record<string, unknown>) : {};
}

/** Splits a style: padding and the layout of children apply inside a frame, everything else to the frame itself. */
export function splitPadding(style: StyleProp<ViewStyle>): {
  outerStyle: ViewStyle;
  innerPadding: ViewStyle;
} {
  const entries = Object.entries(flatten(style));
  return {
    outerStyle: Object.fromEntries(entries.filter(([key]) => !INSIDE.has(key))),
    innerPadding: Object.fromEntries(entries.filter(([key]) => INSIDE.has(key))),
  };
}
