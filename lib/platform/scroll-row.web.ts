import type { ScrollView } from 'react-native';

/** Where a row runs from right to left, a browser's 0 is its right end, and all else lies below it. */
function leftEnd(row: ScrollView): number {
  const node = row.getScrollableNode();
  return getComputedStyle(node).direction === 'rtl' ? node.clientWidth - node.scrollWidth : 0;
}

export function scrollRowTo(row: ScrollView | null, x: number, animated = true): void {
  row?.scrollTo({ x: Math.max(0, x) + leftEnd(row), animated });
}
