import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { CompactPrankPicker } from './compact-prank-picker';

test('throws only one prank at a time, and can throw another one after an error', async () => {
  let fail = () => {};
  const onSelectPrank = jest.fn(
    () => new Promise((_, reject) => (fail = () => reject(new Error('no gold')))),
  );
  await render(<CompactPrankPicker targetName="" onSelectPrank={onSelectPrank} onClose={() => {}} />);
  jest.useFakeTimers();
  expect(screen.getByText('Throw at Player')).toBeTruthy();
  const press = () => fireEvent.press(screen.getByLabelText('Bomb, 1000 Gold'));
  await press();
  await press();
  await act(async () => fail());
  await press();
  expect(onSelectPrank.mock.calls).toEqual([['bomb']]);
  await act(async () => jest.advanceTimersByTime(800));
  await press();
  expect(onSelectPrank).toHaveBeenCalledTimes(2);
  jest.useRealTimers();
});
