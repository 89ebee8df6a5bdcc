import { act, renderHook } from '@testing-library/react-native';
import { Dimensions } from 'react-native';
import { type Place, useDraggable } from './use-draggable';

test('stays inside a window that becomes smaller, such as a split screen, and returns afterwards', async () => {
  const settle = jest.fn(({ x, y }: Place) => ({ x, y: Math.min(y, Dimensions.get('window').height - 50) }));
  const keep = jest.fn();
  await renderHook(() => useDraggable({ start: { x: 10, y: 600 }, settle, keep, spring: {} }));
  const full = Dimensions.get('window');
  await act(async () => Dimensions.set({ window: { ...full, height: 320 } }));
  expect(settle).toHaveLastReturnedWith({ x: 10, y: 270 });
  await act(async () => Dimensions.set({ window: full }));
  expect(settle).toHaveLastReturnedWith({ x: 10, y: 600 });
  expect(keep).not.toHaveBeenCalled();
});
