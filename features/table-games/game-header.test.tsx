import { fireEvent, render, screen } from '@testing-library/react-native';
import { AppAlert, useDialogStore } from '@/lib/alert';
import '@/lib/i18n/i18n';
import { GameHeader } from './game-header';

test('closes the question of the leave button when the match can no longer be left', async () => {
  const isOpen = () => useDialogStore.getState().currentDialog !== null;
  const header = (onLeave?: () => void) => (
    <GameHeader
      title="VIRU"
      matchId="m1"
      infoLabel="Rules"
      onInfo={() => {}}
      onLeave={onLeave}
      onClose={() => {}}
    />
  );
  const { rerender } = await render(header(() => AppAlert.alert('Forfeit Match?')));
  await fireEvent.press(screen.getByText('LEAVE'));
  expect(isOpen()).toBe(true);
  await rerender(header());
  expect(isOpen()).toBe(false);
});
