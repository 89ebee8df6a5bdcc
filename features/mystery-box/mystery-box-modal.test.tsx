/*
 * Renders the modal with a stored, unseen prize, closes it through the backdrop and opens it
 * again, to check that the prize is shown only once.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { fireEvent, render, screen } from '@testing-library/react-native';
import '@/lib/i18n/i18n';
import { storage } from '@/lib/mmkv';
import { queryClient } from '@/lib/query-client';
import { useAuthStore } from '@/store/auth.store';
import { MysteryBoxModal } from './mystery-box-modal';

test('closes with the prize on top, which does not appear again', async () => {
  jest.useFakeTimers();
  useAuthStore.setState({ userId: 'ravi' });
  // The key ends in the user id set above; with another id the modal would not find this prize.
  storage.set(
    'unseen_chests_ravi',
    JSON.stringify([{ tier: 'green', isWin: true, multiplier: 5, netPayout: 500_000 }]),
  );
  const onClose = jest.fn();
  const game = (visible: boolean) => (
    <QueryClientProvider client={queryClient}>
      <MysteryBoxModal visible={visible} onClose={onClose} />
    </QueryClientProvider>
  );
  const { rerender } = await render(game(true));
  expect(screen.getByText('LUCKY CHEST OPENED!')).toBeTruthy();
  // The backdrop ignores the second tap of the double tap that opened the game.
  jest.advanceTimersByTime(400);
  await fireEvent.press(screen.getByLabelText('Close modal'));
  expect(onClose).toHaveBeenCalledTimes(1);
  // Hiding unmounts the sheet and its state, so the second opening can't pass just because old
  // state survived.
  await rerender(game(false));
  await rerender(game(true));
  expect(screen.queryByText('LUCKY CHEST OPENED!')).toBeNull();
});
