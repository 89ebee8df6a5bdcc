import type { ScrollView } from 'react-native';
import { scrollRowTo } from './scroll-row.web';

// The row is 500 wide, of which 300 are visible.
const scrollTo = jest.fn();
const row = {
  scrollTo,
  getScrollableNode: () => ({ clientWidth: 300, scrollWidth: 500 }),
} as unknown as ScrollView;

it.each([
  ['from left to right', 'ltr', 80, 80],
  ['from right to left', 'rtl', 80, -120],
  ['from right to left, at the left end', 'rtl', -30, -200],
])('scrolls a row to the right position: %s', (_, direction, x, expected) => {
  globalThis.getComputedStyle = () => ({ direction }) as CSSStyleDeclaration;
  scrollRowTo(row, x);
  expect(scrollTo).toHaveBeenLastCalledWith({ x: expected, animated: true });
});
