import { act, render, screen } from '@testing-library/react-native';
import { onDemand } from './on-demand';
import { Text } from './text';

test('code that comes late is tried again, shown when it is there, and fetched once', async () => {
  jest.useFakeTimers();
  const load = jest
    .fn()
    .mockRejectedValueOnce(new Error('gone'))
    .mockResolvedValue(({ name }: { name: string }) => <Text>{`Hello ${name}`}</Text>);
  const Sheet = onDemand<{ name: string }>(load);
  const view = await render(<Sheet name="Asha" />);
  expect(screen.queryByText('Hello Asha')).toBeNull();
  await act(() => jest.advanceTimersByTimeAsync(2_000));
  expect(screen.getByText('Hello Asha')).toBeTruthy();

  await view.unmount();
  await render(<Sheet name="Ravi" />);
  expect(screen.getByText('Hello Ravi')).toBeTruthy();
  expect(load).toHaveBeenCalledTimes(2);
});
