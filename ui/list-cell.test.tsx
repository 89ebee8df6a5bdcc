import { render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import type { View } from 'react-native';
import { ListCell } from './list-cell';

test('a row ignores taps just after it has moved', async () => {
  jest.useFakeTimers();
  const ref = createRef<View>();
  const cell = (index: number) => <ListCell ref={ref} index={index} testID="cell" />;
  const takesTouch = () => screen.getByTestId('cell').props.onStartShouldSetResponderCapture();
  const { rerender } = await render(cell(3));
  jest.advanceTimersByTime(400);
  expect(takesTouch()).toBe(false);
  await rerender(cell(2));
  expect(takesTouch()).toBe(true);
  jest.advanceTimersByTime(400);
  expect(takesTouch()).toBe(false);
});
