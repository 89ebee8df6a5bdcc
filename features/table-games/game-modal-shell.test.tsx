import { render } from '@testing-library/react-native';
import { backLayerRegistry } from '@/ui/back-layers';
import { GameModalShell } from './game-modal-shell';

jest.mock('./room/game-chat-dock', () => ({}));
jest.mock('./room/game-seat-strip', () => ({}));
jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
);

test('a message that the user opens closes the window, but only the back button gives up the seat', async () => {
  const leave = jest.fn();
  const hide = jest.fn();
  await render(
    <GameModalShell visible onRequestClose={leave} onDismiss={hide} chatDock={false} seatStrip={false} />,
  );
  backLayerRegistry.dismissAll();
  expect([hide.mock.calls.length, leave.mock.calls.length]).toEqual([1, 0]);
  backLayerRegistry.handleBack();
  expect([hide.mock.calls.length, leave.mock.calls.length]).toEqual([1, 1]);
});
