import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { RoomChatImage } from './room-chat-image';

let attempts = 0;
let fail: () => void = () => {};
jest.mock('expo-image', () => ({
  Image: ({ onError }: { onError: () => void }) => {
    const { useEffect } = jest.requireActual('react');
    fail = onError;
    useEffect(() => {
      attempts += 1;
    }, []);
    return null;
  },
}));

test('retries a failed photo twice with growing delays, then only when the user asks', async () => {
  jest.useFakeTimers();
  const pass = (ms: number) => act(async () => jest.advanceTimersByTime(ms));
  const failOnce = () => act(async () => fail());
  const { rerender } = await render(<RoomChatImage uri="https://photos.test/a.jpg" />);

  await failOnce();
  await pass(399);
  expect(attempts).toBe(1);
  await pass(1);
  expect(attempts).toBe(2);
  await failOnce();
  await pass(800);
  expect(attempts).toBe(3);
  await failOnce();
  await fireEvent.press(screen.getByText('Tap to retry'));
  expect(attempts).toBe(4);

  // Another photo starts with a fresh count of attempts.
  await failOnce();
  await rerender(<RoomChatImage uri="https://photos.test/b.jpg" />);
  await pass(5000);
  expect(attempts).toBe(5);
});

test('keeps the opened photo on the full screen while the list reuses its row for another one', async () => {
  const { rerender } = await render(<RoomChatImage uri="https://photos.test/a.jpg" />);
  await fireEvent.press(screen.getByRole('button', { name: 'Open photo' }));
  await rerender(<RoomChatImage uri="https://photos.test/b.jpg" />);
  await fireEvent.press(screen.getByRole('button', { name: 'Close photo viewer' }));
  expect(screen.queryByRole('button', { name: 'Close photo viewer' })).toBeNull();
});
