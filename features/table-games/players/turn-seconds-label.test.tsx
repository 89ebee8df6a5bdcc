import { act, render, screen } from '@testing-library/react-native';
import { TurnSecondsLabel } from './turn-seconds-label';

test('counts down to the end of the turn, and expires once', async () => {
  jest.useFakeTimers();
  const onExpire = jest.fn();
  const end = Date.now() + 2_500;
  const { rerender } = await render(<TurnSecondsLabel turnExpiresAt={end} onExpire={() => onExpire(1)} />);
  const shown: string[] = [];
  for (const ms of [0, 501, 1_000]) {
    await act(async () => jest.advanceTimersByTime(ms));
    shown.push(screen.getByText(/s$/).props.children);
  }
  // A new callback must not restart the countdown.
  await rerender(<TurnSecondsLabel turnExpiresAt={end} onExpire={() => onExpire(2)} />);
  await act(async () => jest.advanceTimersByTime(1_100));
  expect(shown).toEqual(['3s', '2s', '1s']);
  expect(onExpire.mock.calls).toEqual([[2]]);
  jest.useRealTimers();
});
