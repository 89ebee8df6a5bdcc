import { act, renderHook } from '@testing-library/react-native';
import { Dimensions } from 'react-native';
import { type Place, useDraggable } from './use-draggable';

test('stays inside a window that becomes smaller, such as a split screen', async () => {
  const settle = jest.fn(({ x, y }: Place) => ({ x, y: Math.min(y, Dimensions.get('window').height - 50) }));
  await renderHook(() => useDraggable({ x: 10, y: 600 }, settle, {}));
  await act(async () => Dimensions.set({ window: { ...Dimensions.get('window'), height: 320 } }));
  expect(settle).toHaveLastReturnedWith({ x: 10, y: 270 });
});
