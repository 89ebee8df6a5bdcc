import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AppAlert } from '@/lib/alert';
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
