import type { ScrollView } from 'react-native';
import { scrollRowTo } from './scroll-row.web';

// The row is 500 wide, of which 300 are visible.
const scrollTo = jest.fn();
const row = {
  scrollTo,
  getScrollableNode: () => ({ clientWidth: 300, scrollWidth: 500 }),
} as unknown as ScrollView;

it.each([
  ['left to right', 'ltr', 80, 80],
  ['right to left', 'rtl', 80, -120],
  ['right to left, at most to its left end', 'rtl', -30, -200],
])('scrolls a row that runs from %s', (_, direction, x, expected) => {
  globalThis.getComputedStyle = () => ({ direction }) as CSSStyleDeclaration;
  scrollRowTo(row, x);
  expect(scrollTo).toHaveBeenLastCalledWith({ x: expected, animated: true });
});
