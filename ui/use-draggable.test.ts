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

test('appears on its side again in a window that was unfolded meanwhile', async () => {
  const settle = jest.fn((place: Place) => place);
  const { width } = Dimensions.get('window');
  const start = { x: width * 0.4, y: 600, width: width / 2 };
  await renderHook(() => useDraggable({ start, settle, keep: jest.fn(), spring: {} }));
  expect(settle).toHaveLastReturnedWith({ x: width * 0.8, y: 600 });
});
