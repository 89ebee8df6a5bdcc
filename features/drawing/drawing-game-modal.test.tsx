import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { useDialogStore } from '@/lib/alert';
import { emitTableGameEvent } from '@/lib/event-buses';
import '@/lib/i18n/i18n';
import { fakeBackend, later, type Reply } from '@/scripts/jest/backend';
import { useAuthStore } from '@/store/auth.store';
import { DrawingGameModal } from './drawing-game-modal';

jest.mock('@/lib/platform/gesture-root', () => ({
  GestureRoot: ({ children }: { children: ReactNode }) => children,
}));
jest.mock('@/features/table-games/game-modal-shell', () => ({
  GameModalShell: ({ children }: { children: ReactNode }) => children,
}));
jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual('react-native-safe-area-context/jest/mock').default,
);

test('nobody can join a table before its price is shown', async () => {
  const { promise, give } = later<Reply>();
  const { callsOf } = fakeBackend({
    'GET /api/minigames/draw/m/state': () => promise,
    'POST /api/minigames/draw/m/join': () => ({}),
  });
  await render(<DrawingGameModal visible matchId="m" currentUserId="ravi" onClose={() => {}} />);
  for (const button of screen
    .getAllByRole('button')
    .filter(({ props }) => !/leave|close/i.test(String(props.accessibilityLabel))))
    await fireEvent.press(button);
  expect(callsOf('POST /api/minigames/draw/m/join')).toHaveLength(0);
  await act(async () =>
    give({ body: { matchId: 'm', status: 'waiting', config: { entryFee: 5_000 }, players: [] } }),
  );
  expect(await screen.findByText('JOIN TABLE (5,000 GOLD)')).toBeTruthy();
});

test('shows why a table is gone, and closes', async () => {
  fakeBackend({
    'GET /api/minigames/draw/m/state': () => ({ status: 404, body: { message: 'This table is closed.' } }),
  });
  const onClose = jest.fn();
  await render(<DrawingGameModal visible matchId="m" currentUserId="ravi" onClose={onClose} />);
  await waitFor(() => expect(onClose).toHaveBeenCalledTimes(1));
  expect(useDialogStore.getState().currentDialog?.message).toBe('This table is closed.');
});

test('asks before the player leaves a running match, also a free one, and can just hide it', async () => {
  const { callsOf } = fakeBackend({
    'GET /api/minigames/draw/m/state': () => ({
      body: { matchId: 'm', status: 'turn_end', config: { entryFee: 0 }, players: [{ userId: 'ravi' }] },
    }),
  });
  const onClose = jest.fn();
  await render(<DrawingGameModal visible matchId="m" currentUserId="ravi" onClose={onClose} />);
  await fireEvent.press(await screen.findByLabelText('Leave'));
  const dialog = useDialogStore.getState().currentDialog;
  expect(dialog?.message).toBe('You will lose this match.');
  // The room's microphone button is behind the game.
  dialog?.buttons.find(({ text }) => text === 'Back to the room')?.onPress?.();
  expect(onClose).toHaveBeenCalledTimes(1);
  expect(callsOf('POST /api/minigames/draw/m/leave')).toHaveLength(0);
});

test('no longer asks whether to forfeit when the match is over', async () => {
  const state = { matchId: 'm', status: 'turn_end', players: [{ userId: 'ravi' }] };
  fakeBackend({ 'GET /api/minigames/draw/m/state': () => ({ body: state }) });
  await render(<DrawingGameModal visible matchId="m" currentUserId="ravi" onClose={() => {}} />);
  await fireEvent.press(await screen.findByLabelText('Leave'));
  expect(useDialogStore.getState().currentDialog?.title).toBe('Forfeit match?');
  await act(async () => emitTableGameEvent('DRAW_STATE', { ...state, status: 'finished' }));
  expect(useDialogStore.getState().currentDialog).toBeNull();
});

test('a lost request for a rematch is not repeated after the host has left', async () => {
  useAuthStore.setState({ userId: 'ravi' });
  const state = { matchId: 'm', status: 'finished', hostUserId: 'ravi', players: [{ userId: 'ravi' }] };
  const { callsOf } = fakeBackend({
    'GET /api/minigames/draw/m/state': () => ({ body: state }),
    'POST /api/minigames/draw/m/start': () => ({ status: 502 }),
  });
  await render(<DrawingGameModal visible matchId="m" currentUserId="ravi" onClose={() => {}} />);
  const again = await screen.findByText('Play Again');
  jest.useFakeTimers();
  await fireEvent.press(again);
  await screen.unmount();
  await jest.advanceTimersByTimeAsync(20_000);
  jest.useRealTimers();
  expect(callsOf('POST /api/minigames/draw/m/start')).toHaveLength(1);
});
