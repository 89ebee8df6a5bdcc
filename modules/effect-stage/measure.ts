import type { LayoutRectangle, View } from 'react-native';

/** Where a view is on the screen. */
export const measure = (view: View | null): Promise<LayoutRectangle> =>
  new Promise((resolve) => view?.measureInWindow((x, y, width, height) => resolve({ x, y, width, height })));
