import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { emitConnected } from '@/lib/event-buses';
import { SafeImage } from './safe-image';

jest.mock('expo-image', () => {
  const { View } = jest.requireActual('react-native');
  return { Image: (props: object) => <View testID="picture" {...props} /> };
});

test('loads a failed picture twice more after pauses, and once more when the server is back', async () => {
  jest.useFakeTimers();
  await render(<SafeImage source="https://cdn/room.webp" fallback={<Text>S</Text>} />);
  let isRetry = false;
  const pass = (seconds: number) => act(() => jest.advanceTimersByTimeAsync(seconds * 1000));
  const failAgain = async () => {
    expect(screen.queryByText('S') !== null).toBe(isRetry);
    isRetry = true;
    await fireEvent(screen.getByTestId('picture'), 'error', {});
    expect(screen.getByText('S')).toBeTruthy();
  };
  await failAgain();
  await pass(30);
  await failAgain();
  await pass(120);
  await failAgain();
  await pass(3600);
  expect(screen.getByText('S')).toBeTruthy();

  emitConnected();
  await pass(10);
  await failAgain();
  await pass(3600);
  expect(screen.getByText('S')).toBeTruthy();
});

test('shows a picture that ships with the application, and keeps the place of a missing one', async () => {
  const size = { width: 20 };
  await render(<SafeImage source={1} fallback={null} style={size} />);
  expect(screen.getByTestId('picture')).toBeTruthy();
  await screen.rerender(<SafeImage source={null} fallback={null} style={size} />);
  expect(screen.toJSON()).toMatchObject({ props: { style: size }, children: [] });
});

test('retries without blur, and gives up if only the small picture loads', async () => {
  jest.useFakeTimers();
  const size = { width: 20 };
  await render(<SafeImage source="https://cdn/banner.webp" fallback={null} blurRadius={20} style={size} />);
  const picture = () => screen.getByTestId('picture');
  for (const seconds of [30, 120]) {
    expect(picture()).toHaveProp('blurRadius', 20);
    expect(picture()).toHaveStyle(size);
    await fireEvent(picture(), 'error', {});
    await act(() => jest.advanceTimersByTimeAsync(seconds * 1000));
    expect(picture()).not.toHaveProp('blurRadius');
    await fireEvent(picture(), 'load', {});
  }
  await fireEvent(picture(), 'error', {});
  await act(() => jest.advanceTimersByTimeAsync(3_600_000));
  expect(screen.queryByTestId('picture')).toBeNull();
});
