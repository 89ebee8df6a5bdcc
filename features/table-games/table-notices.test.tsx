/*
 * Presses "Give it up" under several table statuses and checks the two outcomes: onGiveUp is
 * called at once, or a dialog opens and the call is held back.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { useDialogStore } from '@/lib/alert';
import { OtherTable } from './table-notices';

test.each([
  ['waiting', true],
  ['active', false],
  // Older servers don't send the status.
  [undefined, false],
] as const)('a table with status %s is given up without confirmation: %p', async (status, isAtOnce) => {
  const onGiveUp = jest.fn();
  const table = { _id: 'm1', gameType: 'carrom', status } as const;
  await render(<OtherTable table={table} isBusy={false} onGiveUp={onGiveUp} onClose={() => {}} />);
  await fireEvent.press(screen.getByText('Give it up'));
  expect(onGiveUp).toHaveBeenCalledTimes(isAtOnce ? 1 : 0);
  expect(useDialogStore.getState().currentDialog !== null).toBe(!isAtOnce);
  // The store outlives a case. A dialog left from 'active' would let the undefined case pass
  // without opening its own.
  useDialogStore.setState({ currentDialog: null });
});
