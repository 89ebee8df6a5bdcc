import type { ScrollView } from 'react-native';

/** Scrolls a row until the position `x`, measured from its left end, is at the left edge. */
export const scrollRowTo = (row: ScrollView | null, x: number, animated = true): void =>
  row?.scrollTo({ x: Math.max(0, x), animated });
