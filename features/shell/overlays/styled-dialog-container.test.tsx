import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AppAlert } from '@/lib/alert';
import { AppModal } from '@/ui/app-modal';
import { backLayerRegistry } from '@/ui/back-layers';
import { StyledDialogContainer } from './styled-dialog-container';

test('a double tap answers only one dialog, not the next one too', async () => {
  const disband = jest.fn();
  const ask = () => AppAlert.alert('Really?', '', [{ text: 'Disband', onPress: disband }]);
  await render(<StyledDialogContainer />);
  await act(() => AppAlert.alert('Disband?', '', [{ text: 'Disband', onPress: ask }]));
  await fireEvent.press(screen.getByText('Disband'));
  expect(screen.getByText('Really?')).toBeOnTheScreen();
  await fireEvent.press(screen.getByText('Disband'));
  expect(disband).not.toHaveBeenCalled();

  await act(() => new Promise((done) => setTimeout(done, 350)));
  await fireEvent.press(screen.getByText('Disband'));
  expect(disband).toHaveBeenCalledTimes(1);
});

test('a question appears above a game that has opened over an earlier notice', async () => {
  const page = (isPlaying: boolean) => (
    <>
      <StyledDialogContainer />
      <AppModal visible={isPlaying} id="game" />
    </>
  );
  await render(page(false));
  await act(() => AppAlert.alert('Bluetooth is off'));
  await screen.rerender(page(true));
  expect(backLayerRegistry.getTopLayer()?.id).toBe('game');
  await act(() => AppAlert.alert('Forfeit match?', '', [{ text: 'Keep playing' }, { text: 'Forfeit' }]));
  expect(backLayerRegistry.getTopLayer()?.id).toBe('app-dialog');
});

test('a question appears again above a game that opens over it', async () => {
  const page = (isPlaying: boolean) => (
    <>
      <StyledDialogContainer />
      <AppModal visible={isPlaying} id="game" isOpaque />
    </>
  );
  await render(page(false));
  await act(() => AppAlert.alert('Use your headset?', '', [{ text: 'Not now' }, { text: 'Allow' }]));
  await screen.rerender(page(true));
  expect(backLayerRegistry.getLayers().map(({ id }) => id)).toEqual(['game', 'app-dialog']);
});
