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

test('after code that could not be had the next showing asks again', async () => {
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
