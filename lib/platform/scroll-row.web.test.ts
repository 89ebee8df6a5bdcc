import type { ScrollView } from 'react-native';
import { scrollRowTo } from './scroll-row.web';

// A row of 500 in a frame of 300.
const scrollTo = jest.fn();
const row = {
  scrollTo,
  getScrollableNode: () => ({ clientWidth: 300, scrollWidth: 500 }),
} as unknown as ScrollView;

it.each([
  ['a browser, left to right', 'ltr', 80, 80],
  ['a browser, right to left', 'rtl', 80, -120],
  ['what lies at the left end', 'rtl', -30, -200],
])('finds the place in a row: %s', (_, direction, x, expected) => {
  globalThis.getComputedStyle = () => ({ direction }) as CSSStyleDeclaration;
  scrollRowTo(row, x);
  expect(scrollTo).toHaveBeenLastCalledWith({ x: expected, animated: true });
});
