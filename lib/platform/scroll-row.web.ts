import type { ScrollView } from 'react-native';

/** In a right-to-left row, browsers count from the right end: 0 is there, and everything else is negative. */
function leftEnd(row: ScrollView): number {
  const node = row.getScrollableNode();
  return getComputedStyle(node).direction === 'rtl' ? node.clientWidth - node.scrollWidth : 0;
}

export function scrollRowTo(row: ScrollView | null, x: number, animated = true): void {
  row?.scrollTo({ x: Math.max(0, x) + leftEnd(row), animated });
}
