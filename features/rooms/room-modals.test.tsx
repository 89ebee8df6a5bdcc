import { fireEvent, render, screen } from '@testing-library/react-native';
import { RoomModals, type RoomModalsProps } from './room-modals';

jest.mock('./seat-sheets/seat-sheets', () => ({
  SeatSheets() {
    throw new Error('No such seat');
  },
}));
jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual('react-native-safe-area-context/jest/mock').default,
);

test('a sheet that crashes does not lock anybody into the room', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  const leave = jest.fn();
  const host = { exitOrMinimizeModalVisible: true, handleExitRoom: leave } as unknown as RoomModalsProps;
  await render(<RoomModals {...host} />);
  await fireEvent.press(screen.getByLabelText('Disconnect audio and exit room'));
  expect(leave).toHaveBeenCalled();
});
