import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { emitReconnected } from '@/lib/event-buses';
import { SafeImage } from './safe-image';

jest.mock('expo-image', () => {
  const { View } = jest.requireActual('react-native');
  return { Image: ({ onError }: { onError: () => void }) => <View testID="picture" onError={onError} /> };
});

test('loads a failed picture again once the server is back, and only once', async () => {
  jest.useFakeTimers();
  await render(<SafeImage source="https://cdn/room.webp" fallback={<Text>S</Text>} />);
  const fail = () => fireEvent(screen.getByTestId('picture'), 'error', {});
  await fail();
  await act(() => jest.advanceTimersByTimeAsync(60_000));
  expect(screen.queryByTestId('picture')).toBeNull();

  emitReconnected();
  await act(() => jest.advanceTimersByTimeAsync(10_000));
  await fail();
  await act(() => jest.advanceTimersByTimeAsync(60_000));
  expect(screen.getByText('S')).toBeTruthy();
});

test('shows a picture that ships with the application, and keeps the place of a missing one', async () => {
  const size = { width: 20 };
  await render(<SafeImage source={1} fallback={null} style={size} />);
  expect(screen.getByTestId('picture')).toBeTruthy();
  await screen.rerender(<SafeImage source={null} fallback={null} style={size} />);
  expect(screen.toJSON()).toMatchObject({ props: { style: size }, children: [] });
});
