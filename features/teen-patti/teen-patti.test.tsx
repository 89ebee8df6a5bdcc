/*
 * Checks the feature from seat order and texts up to hooks and controls. Pure helpers are called
 * directly; hooks and controls are rendered where timers, replies or presses matter. The session
 * hook is mocked for all tests here, so a test that needs a match has to supply one before
 * rendering. The factories seat and controls give defaults, and a test names just the fields it is
 * about.
 */
import { act, fireEvent, render, renderHook, screen } from '@testing-library/react-native';
import { useTableMatchSession } from '@/features/table-games/use-table-match-session';
import { AppAlert, useDialogStore } from '@/lib/alert';
import { fakeBackend, later, type Reply } from '@/scripts/jest/backend';
import { TeenPattiControls } from './controls/teen-patti-controls';
import { isOlderState } from './match/hand-state';
import { seatOrder, seatsOf, type TeenPattiSeat } from './match/seats';
import { useTeenPattiMatch } from './match/use-teen-patti-match';
import { useActionBubbles } from './table/use-action-bubbles';
import { liveText, type TableStatus } from './table/words';

// Jest moves this call above the imports. The automatic mock returns undefined until a test gives
// it a value.
jest.mock('@/features/table-games/use-table-match-session');

/**
 * The display name equals the user id, so expected texts can use the id. The overrides are spread
 * last and win.
 */
const seat = (userId: string, fields: Partial<TeenPattiSeat> = {}): TeenPattiSeat => ({
  userId,
  displayName: userId,
  seen: false,
  folded: false,
  totalBet: 100,
  isBot: false,
  ...fields,
});

test("starts with the viewer's seat, and keeps the server's order for spectators", () => {
  const seats = [seat('a'), seat('b'), seat('c')];
  const order = (userId: string) =>
    seatOrder(seats, userId)
      .map((one) => one.userId)
      .join('');
  // For b the order wraps around to b, c, a. A spectator matches no seat, so nothing is rotated.
  expect([order('b'), order('spectator')]).toEqual(['bca', 'abc']);
});

test('shows the names and stakes of the players before the first state arrives', () => {
  const match = {
    _id: 'm',
    gameType: 'teen-patti',
    status: 'active',
    hostUserId: 'a',
    players: [{ userId: 'a' }],
    maxPlayers: 2,
    buyIn: 500,
  } as const;
  // The null state forces the fallback: the name comes from the player list and the bet of 500
  // from buyIn. The players are copied because the const assertion made the array readonly.
  expect(
    seatsOf(null, { ...match, players: [...match.players] }, [{ userId: 'a', displayName: 'Asha' }]),
  ).toMatchObject([{ userId: 'a', displayName: 'Asha', totalBet: 500 }]);
});

test('names the winner, the latest move or whose turn it is in the status line', () => {
  // By default it is Ravi's turn, with no last action; the cases below override single fields.
  const status: TableStatus = {
    players: [seat('me'), seat('Ravi')],
    myUserId: 'me',
    currentTurnUserId: 'Ravi',
    currentStake: 20_000,
    roundCount: 2,
    isRoundOver: false,
    winnerUserIds: [],
    isSideshowPending: false,
  };
  // The first case has no amount, so the stake of 20,000 appears as 20K. A declined sideshow has
  // no text of its own and falls through to the turn. The winner 'gone' is not among the players
  // and becomes 'Winner'.
  const cases: [Partial<TableStatus>, string][] = [
    [{ lastAction: { userId: 'me', action: 'chaal' } }, 'You played Chaal (+20K)'],
    [{ lastAction: { userId: 'Ravi', action: 'sideshow_decline' } }, 'Waiting for Ravi...'],
    [{ isSideshowPending: true }, '⚔\uFE0F Sideshow comparison in progress...'],
    [{ isRoundOver: true, winnerUserIds: ['Ravi'], winningHandName: 'Pair' }, '🏆 Ravi won the pot (Pair)!'],
    [{ isRoundOver: true, winnerUserIds: ['gone'] }, '🏆 Winner won the pot!'],
    [{ currentTurnUserId: undefined }, 'Round 2'],
  ];
  for (const [fields, text] of cases) expect(liveText({ ...status, ...fields })).toBe(text);
});

test('ignores a response that is older than the latest event', () => {
  // Just the length differs between these histories, as all entries are the same object.
  const moves = (count: number) => ({ history: Array(count).fill({ action: 'chaal' }) });
  expect(isOlderState(moves(3), moves(4))).toBe(true);
  expect(isOlderState(moves(4), moves(4))).toBe(false);
  expect(isOlderState({}, moves(4))).toBe(false);
});

test('shows a newer state that lists fewer moves', () => {
  const held = { history: Array(4).fill({ action: 'chaal' }), turnExpiresAt: '2026-01-01T00:00:20Z' };
  // Lists one move instead of four, but its turn ends 20 seconds later, which has to outweigh the
  // shorter list.
  const state = { history: held.history.slice(-1), turnExpiresAt: '2026-01-01T00:00:40Z' };
  expect(isOlderState(state, held)).toBe(false);
  // A sideshow is asked for and answered within one turn.
  expect(isOlderState({ ...state, turnExpiresAt: held.turnExpiresAt }, held)).toBe(false);
  expect(isOlderState(held, { ...state, history: Array(5).fill({ action: 'chaal' }) })).toBe(true);
  expect(isOlderState({ ...state, turnExpiresAt: undefined, isRoundOver: true }, held)).toBe(false);
  // The turn of a player who has lost the room may end later than the next one.
  const [boot, chaal] = [{ action: 'boot' }, { action: 'chaal' }];
  const complete = { ...held, history: [boot, boot, chaal] };
  // Two boots are exactly how the complete history begins, so this state is older despite its
  // later deadline. Boot and chaal differ from that beginning at the second entry, so the next
  // state counts as newer.
  expect(isOlderState({ ...state, history: [boot, boot] }, complete)).toBe(true);
  expect(isOlderState({ ...state, history: [boot, chaal] }, complete)).toBe(false);
  // After the end of the hand, a late response must not bring it back.
  expect(isOlderState(state, { ...held, turnExpiresAt: undefined, isRoundOver: true })).toBe(true);
});

test.each([
  ['shows no error for a lost response if the table shows the move', 503, 'me', 0],
  ['shows an error for a lost response if only others have moved', 503, 'ravi', 1],
  ['shows a refusal even if the table has moved on', 409, 'me', 1],
])('%s', async (_, status, mover, alerts) => {
  const alert = jest.spyOn(AppAlert, 'alert').mockClear();
  // Sets the history for the next render, one chaal per name. It takes effect only after a
  // rerender.
  const shows = (...movers: string[]) =>
    jest.mocked(useTableMatchSession).mockReturnValue({
      match: { _id: 'm', status: 'active' },
      gameState: { history: movers.map((userId) => ({ userId, action: 'chaal' })) },
    } as unknown as ReturnType<typeof useTableMatchSession>);
  // Holds the reply back until give is called, so the table can change while the request is still
  // open.
  const answer = later<Reply>();
  fakeBackend({ 'POST /games/teen-patti/m/chaal': () => answer.promise });
  // Has to come before renderHook, since the mock has no match to return otherwise. It also puts
  // an earlier move of the same user into the history, so an old move alone must not pass for the
  // new one.
  shows('me');
  const options = { userId: 'me', visible: true, roomId: 'r' };
  const { result, rerender } = await renderHook(() => useTeenPattiMatch(options));
  await act(() => result.current.chaal(1));
  // The event arrives before the reply. With mover 'me' it shows the user's own move; with 'ravi'
  // the outcome remains unknown.
  shows('me', mover);
  await rerender(undefined);
  await act(async () => answer.give({ status }));
  // Lets the work that follows the reply finish before the alerts are counted.
  await act(async () => {});
  expect(alert).toHaveBeenCalledTimes(alerts);

  // A late event with the move closes the dialog about its unknown outcome, but not one about a refusal.
  shows('me', mover, 'me');
  await rerender(undefined);
  // With 503 no dialog is left, either because none was opened or because the late event closed
  // it. With 409 the refusal stays open.
  expect(useDialogStore.getState().currentDialog !== null).toBe(status === 409);
});

test("shows each player's last move, and removes the newest after its timeout", async () => {
  jest.useFakeTimers();
  const { result, rerender } = await renderHook(
    ({ userId }: { userId: string }) => useActionBubbles(MOVES[userId], 100),
    { initialProps: { userId: 'a' } },
  );
  // Stops 400 ms before the first bubble would go. The move of b then cancels that timer, which is
  // why a is still there after another 2,400 ms.
  await act(async () => jest.advanceTimersByTime(2_000));
  await rerender({ userId: 'b' });
  expect(result.current).toEqual({ a: 'CHAAL +100', b: 'PACK ❌' });
  await act(async () => jest.advanceTimersByTime(2_400));
  expect(result.current).toEqual({ a: 'CHAAL +100' });
  // Fake timers would otherwise stay on for the tests that follow.
  jest.useRealTimers();
});
const MOVES: Record<string, { userId: string; action: string }> = {
  a: { userId: 'a', action: 'chaal' },
  b: { userId: 'b', action: 'pack' },
};

const nothing = () => {};
/**
 * By default it is the turn of a user who has not seen the cards and can see, bet or pack. The
 * fields are spread last to override this.
 */
const controls = (fields: object) => (
  <TeenPattiControls
    canSeeCards
    canChaal
    canPack
    canSideshow={false}
    canShow={false}
    currentStake={1_000}
    isSeen={false}
    isMyTurn
    myUserId="me"
    onSeeCards={nothing}
    onChaal={nothing}
    onPack={nothing}
    onSideshow={nothing}
    onResolveSideshow={nothing}
    onShow={nothing}
    {...fields}
  />
);

test('doubles the bet of players who have seen their cards', async () => {
  const onChaal = jest.fn();
  const { rerender } = await render(controls({ onChaal }));
  await fireEvent.press(screen.getByText('CHAAL'));
  await rerender(controls({ onChaal, isSeen: true, canSeeCards: false }));
  await fireEvent.press(screen.getByText('CHAAL'));
  await fireEvent.press(screen.getByText('4×'));
  await fireEvent.press(screen.getByText('CHAAL'));
  // The calls show the multiplier: 1 while unseen, 2 as the default once the cards are seen, and 4
  // after choosing 4×.
  expect(onChaal.mock.calls).toEqual([[1], [2], [4]]);
});

test('shows only the question about a sideshow while the user has to answer it', async () => {
  // The request is addressed to 'me', the same id the controls get as myUserId, so it is this user
  // who has to answer.
  await render(controls({ sideshowPending: { toUserId: 'me' } }));
  // Uses queryByText because it returns null for a missing element, where getByText would throw.
  expect(screen.queryByText('PACK')).toBeNull();
  expect(screen.getByText('Accept')).toBeTruthy();
});
