/*
 * Tests the picker's lock against repeated presses, with a promise that the test rejects by hand
 * and a clock that it moves itself, and the name shown for an unnamed target.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { CompactPrankPicker } from './compact-prank-picker';

test('throws one prank at a time, and the next one after a pause, even if the first has failed', async () => {
  // Replaced on each call by a function that rejects the newest promise.
  let fail = () => {};
  const onSelectPrank = jest.fn(
    () => new Promise((_, reject) => (fail = () => reject(new Error('no gold')))),
  );
  await render(<CompactPrankPicker targetName="" onSelectPrank={onSelectPrank} onClose={() => {}} />);
  jest.useFakeTimers();
  const press = () => fireEvent.press(screen.getByLabelText('Bomb, 1000 Gold'));
  await press();
  await press();
  await act(async () => fail());
  await press();
  expect(onSelectPrank.mock.calls).toEqual([['bomb']]);
  // Exactly the length of the pause; the press before it came after the failure but was still
  // ignored.
  await act(async () => jest.advanceTimersByTime(800));
  await press();
  expect(onSelectPrank).toHaveBeenCalledTimes(2);
  jest.useRealTimers();
});

test('calls a target without a name "Player"', async () => {
  await render(<CompactPrankPicker targetName="" onSelectPrank={() => {}} onClose={() => {}} />);
  expect(screen.getByText('Throw at Player')).toBeTruthy();
});
