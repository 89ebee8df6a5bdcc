import { fireEvent, render, screen } from '@testing-library/react-native';
import { openRoomSheet, useRoomModalsStore } from '../room-modals.store';
import { RoomSheets } from './room-sheets';
import type { RoomModel } from './use-room-model';

jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual('react-native-safe-area-context/jest/mock').default,
);
jest.mock('@/hooks/use-wallet', () => ({ useWallet: () => ({}), invalidateWallet() {} }));

test('a sheet that crashes does not lock anybody into the room', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  const leave = jest.fn();
  // Without a room the list of seat requests fails.
  const model = { members: [] } as unknown as RoomModel;
  openRoomSheet('seatRequests');
  await render(<RoomSheets model={model} onExit={leave} onMinimize={() => {}} />);
  expect(useRoomModalsStore.getState().activeSheet).toBeNull();
  openRoomSheet('wayOut');
  await fireEvent.press(await screen.findByLabelText('Disconnect audio and exit room'));
  expect(leave).toHaveBeenCalled();
});
