import { act, render, screen } from '@testing-library/react-native';
import { onDemand } from './on-demand';
import { Text } from './text';

test('retries until the code has loaded, and does not load it again for the next mount', async () => {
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

test('tries again when the component is shown after loading has failed', async () => {
  jest.useFakeTimers();
  const load = jest.fn().mockRejectedValue(new Error('gone'));
  const Sheet = onDemand<object>(load);
  Sheet.preload();
  await jest.advanceTimersByTimeAsync(20_000);
  expect(load).toHaveBeenCalledTimes(5);

  load.mockResolvedValue(() => <Text>Here</Text>);
  await render(<Sheet />);
  expect(screen.getByText('Here')).toBeTruthy();
});
