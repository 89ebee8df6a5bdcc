/*
 * Tests the scoreboard against the real room and dialog stores, with the requests and the sounds
 * replaced by mocks. Each test puts a battle into the store as an event would, renders the
 * component for the room `here`, and then moves the fake clock, presses a button or lets a request
 * answer. The checks read the screen, the stored state, the open dialog or the list of played
 * sounds. The stores outlive a single test, so what a test relies on has to be set again before
 * it.
 */
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useDialogStore } from '@/lib/alert';
import type { PkBattle, PkState } from '@/shared/wire/room-activity';
import { useRoomStore } from '@/store/room.store';
import { PkScoreboard } from './pk-scoreboard';

const mockApi = { getRoomPk: jest.fn(), startPk: jest.fn(), cancelPk: jest.fn(), leavePkQueue: jest.fn() };
// Jest moves this call above the imports, so `mockApi` has no value yet when the factory runs. The
// small wrappers read it only when a request is sent, which also lets a test swap the
// implementation later.
jest.mock('@/features/rooms/api', () => ({
  getRoomPk: (id: string) => mockApi.getRoomPk(id),
  startPk: (id: string) => mockApi.startPk(id),
  cancelPk: (id: string) => mockApi.cancelPk(id),
  leavePkQueue: (id: string) => mockApi.leavePkQueue(id),
}));
jest.mock('@/hooks/use-post-join-ready', () => ({ usePostJoinReady: () => true }));
const mockSounds: string[] = [];
jest.mock('./pk/use-pk-sounds', () => ({
  usePkSounds: () => ({ playSound: (name: string) => mockSounds.push(name) }),
}));

/**
 * Room `here` is side A and leads by 10 to 4, so by the scores alone it wins. `endsAt` is computed
 * on each call, five seconds after the current time of the fake clock.
 */
const battle = (more: Partial<PkBattle> = {}): PkBattle => ({
  battleId: 'one',
  status: 'active',
  roomA: { roomId: 'here', roomName: 'Adda' },
  roomB: { roomId: 'there', roomName: 'Baithak' },
  scoreA: 10,
  scoreB: 4,
  diamondsA: 0,
  diamondsB: 0,
  endsAt: new Date(Date.now() + 5_000).toISOString(),
  ...more,
});
const storePk = (pk: PkState) => act(() => useRoomStore.getState().setPk(pk));
const storedPk = () => useRoomStore.getState().pk;

/**
 * A new client for each render keeps answers cached by an earlier test out of this one.
 */
async function show(canControl = false) {
  await render(
    <QueryClientProvider client={new QueryClient()}>
      <PkScoreboard roomId="here" canControl={canControl} />
    </QueryClientProvider>,
  );
}

beforeEach(() => {
  jest.useFakeTimers();
  // Emptied in place, because the mocked hook pushes into this same array.
  mockSounds.length = 0;
  // By default the server answers with what is already stored, so loading on mount doesn't disturb
  // the battle that a test has prepared.
  mockApi.getRoomPk.mockReset().mockImplementation(async () => storedPk());
  useRoomStore
    .getState()
    .updateActiveRoom({ activeRoomId: 'here', wsStatus: 'open', pk: { status: 'idle' } });
});

test('loads the battle after a reconnect, unless an event was faster than the response', async () => {
  await show();
  expect(screen.queryByLabelText('Room battle scoreboard')).toBeNull();
  let answer = (_: PkState) => {};
  // Keeps the resolver in `answer`, so the test decides when the response arrives and can put an
  // event before it.
  mockApi.getRoomPk.mockImplementation(() => new Promise((resolve) => (answer = resolve)));
  const reconnect = async () => {
    await act(() => useRoomStore.getState().updateActiveRoom({ wsStatus: 'closed' }));
    await act(() => useRoomStore.getState().updateActiveRoom({ wsStatus: 'open' }));
  };
  await reconnect();
  await act(() => answer({ status: 'battle', battle: battle() }));
  expect(screen.getByLabelText('Room battle scoreboard')).toBeTruthy();

  await reconnect();
  // The event overtakes the request that is still open. The late answer holds the old battle and
  // must not bring it back.
  await storePk({ status: 'idle' });
  await act(() => answer({ status: 'battle', battle: battle() }));
  expect(storedPk()).toEqual({ status: 'idle' });
});

test('ends a battle by the clock, plays one sound, and removes it ten seconds later', async () => {
  await storePk({ status: 'battle', battle: battle() });
  await show(true);
  expect(screen.getByText('0:05')).toBeTruthy();
  // Just past the end. The server hasn't decided yet, so the scores do: 10 to 4 makes Adda the
  // winner, and "Stop" disappears.
  await act(() => jest.advanceTimersByTime(5_020));
  expect(screen.getByText("🏆 Adda wins! — that's us!")).toBeTruthy();
  expect(screen.queryByText('Stop')).toBeNull();
  // Now the server names the other room. The text has to follow, but the sound for this battle has
  // been played already and must not come again.
  await storePk({
    status: 'battle',
    battle: battle({ status: 'resolved', winnerRoomId: 'there', endsAt: new Date().toISOString() }),
  });
  expect(screen.getByText('🏆 Baithak wins!')).toBeTruthy();
  expect(mockSounds).toEqual(['win']);
  await act(() => jest.advanceTimersByTime(10_000));
  expect(storedPk()).toEqual({ status: 'idle' });

  // A slow server decides after the result has disappeared.
  const endsAt = new Date(Date.now() - 12_000).toISOString();
  // This battle ended twelve seconds ago, longer than the ten seconds for which a result stays, so
  // the decision must stay silent.
  await storePk({ status: 'battle', battle: battle({ status: 'resolved', winnerRoomId: 'there', endsAt }) });
  expect(mockSounds).toEqual(['win']);
});

test('asks before it stops a running battle, and cancels a waiting one at once', async () => {
  mockApi.cancelPk.mockReset().mockRejectedValue(new Error('No.'));
  await storePk({ status: 'battle', battle: battle() });
  await show(true);
  await fireEvent.press(screen.getByText('Stop'));
  expect(mockApi.cancelPk).not.toHaveBeenCalled();
  // Index 1 is "End battle", and index 0 is "Keep going". Reordering the buttons of the dialog
  // breaks this line.
  await act(() => useDialogStore.getState().currentDialog?.buttons[1]?.onPress?.());
  expect(mockApi.cancelPk).toHaveBeenCalledWith('here');
  expect(useDialogStore.getState().currentDialog).toMatchObject({ title: 'Battle', message: 'No.' });
  // The request was refused, so the battle must stay in the store.
  expect(storedPk().status).toBe('battle');

  mockApi.cancelPk.mockResolvedValue(undefined);
  await storePk({ status: 'battle', battle: battle({ status: 'pending' }) });
  await fireEvent.press(screen.getByText('Stop'));
  expect(storedPk()).toEqual({ status: 'idle' });
});

test('reports no error if the host of the other room has started the battle a moment earlier', async () => {
  // The dialog store may still hold the error of an earlier test, which would fail the check for
  // null below.
  useDialogStore.setState({ currentDialog: null });
  await storePk({ status: 'battle', battle: battle({ status: 'pending' }) });
  await show(true);
  // The event arrives before the refusal: the phase goes from `one pending` to `one active`, and
  // `askBattle` swallows the error because the two differ.
  mockApi.startPk.mockImplementation(async () => {
    useRoomStore.getState().setPk({ status: 'battle', battle: battle() });
    throw new Error('There is no battle to start.');
  });
  await fireEvent.press(screen.getByText('Start'));
  expect(useDialogStore.getState().currentDialog).toBeNull();
  expect(storedPk()).toMatchObject({ battle: { status: 'active' } });
});

test('shows no battle if the response leaves it out', async () => {
  // Storing this answer would break the scoreboard, which reads `pk.battle.mode` as soon as the
  // status is `battle`.
  mockApi.getRoomPk.mockResolvedValue({ status: 'battle' });
  await show();
  expect(storedPk()).toEqual({ status: 'idle' });
});
