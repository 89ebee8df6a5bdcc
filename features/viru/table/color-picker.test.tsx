/*
 * Renders the colour picker inside an open game shell and triggers the back action through the
 * registry of back layers, without a real button press.
 */
import { render } from '@testing-library/react-native';
import { GameModalShell } from '@/features/table-games/game-modal-shell';
import { backLayerRegistry } from '@/ui/back-layers';
import { ColorPicker } from './color-picker';

jest.mock('@/features/table-games/room/game-chat-dock', () => ({}));
jest.mock('@/features/table-games/room/game-seat-strip', () => ({}));
jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
);

test('the back button closes the choice of a colour before the game', async () => {
  const close = jest.fn();
  const cancel = jest.fn();
  await render(
    <GameModalShell visible onRequestClose={close} chatDock={false} seatStrip={false}>
      <ColorPicker onChoose={() => {}} onCancel={cancel} />
    </GameModalShell>,
  );
  backLayerRegistry.handleBack();
  // Both counts matter: the picker is cancelled once, and the shell underneath must not get the
  // same back press as a request to close.
  expect([cancel.mock.calls.length, close.mock.calls.length]).toEqual([1, 0]);
});
