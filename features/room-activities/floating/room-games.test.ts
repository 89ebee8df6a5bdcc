/*
 * Tests how events change the list of a room's matches, first in the pure reducer and then in the
 * two hooks around such a list. One hook loads the list and applies events to it, the other opens
 * the user's own match when it begins. Only the request and the wait after joining are mocked:
 * events go through the event bus, and the room and sheet state through their stores. That state
 * outlives a single test, so the hook tests set what they depend on before they render.
 */
import { act, renderHook } from '@testing-library/react-native';
import { closeRoomSheet, openRoomSheet, resetRoomModals } from '@/features/rooms/room-modals.store';
import { emitTableGameEvent } from '@/lib/event-buses';
import { connectSession, session } from '@/lib/session';
import type { RoomGame } from '@/shared/wire/table-games';
import { useRoomStore } from '@/store/room.store';
import { reduceRoomGameEvent } from './room-games';
import { useOwnMatchStart } from './use-own-match-start';
import { useRoomTableGames } from './use-room-table-games';

/**
 * Jest moves `jest.mock` above the imports, and lets its factory use an outer variable only if the
 * name begins with `mock`. The arrow function in the factory reads it when the list is requested,
 * after it has been initialised.
 */
const mockGames = jest.fn<Promise<{ games?: RoomGame[] }>, [string]>();
jest.mock('@/features/minigames/api', () => ({ getRoomGamesApi: (roomId: string) => mockGames(roomId) }));
// Always ready, so whether the list is loaded depends only on the socket's status.
jest.mock('@/hooks/use-post-join-ready', () => ({ usePostJoinReady: () => true }));

const table = (matchId: string, more: Partial<RoomGame> = {}): RoomGame => ({
  matchId,
  gameType: 'ludo',
  status: 'waiting',
  ...more,
});
/**
 * Match "a" has fields that an event may leave out, and "b" already has a winner, so that both
 * keeping and clearing old values can be seen.
 */
const GAMES = [
  table('a', { maxPlayers: 4, players: [{ userId: '1' }] }),
  table('b', { winnerUserIds: ['9'] }),
];

// `changed` is compared partially: it needs one entry per match, and `{}` accepts whatever match
// is at that position. With null, the reducer must return the very same array.
test.each<
  [name: string, type: string, payload: object | undefined, changed: object | null, finished: string | null]
>([
  ['appends a new match', 'ROOM_GAMES_DELTA', { game: table('c') }, [{}, {}, { matchId: 'c' }], null],
  [
    'updates only the fields of a known match that the event contains',
    'ROOM_GAMES_DELTA',
    { game: { matchId: 'a', status: 'active' } },
    [{ status: 'active', maxPlayers: 4 }, {}],
    null,
  ],
  [
    'reports a match that a delta marks as finished',
    'ROOM_GAMES_DELTA',
    { game: { matchId: 'a', status: 'finished' } },
    [{ status: 'finished' }, {}],
    'a',
  ],
  [
    'does not report a removed match as finished',
    'ROOM_GAMES_DELTA',
    { action: 'remove', game: { matchId: 'a', status: 'finished' } },
    [{ matchId: 'b' }],
    null,
  ],
  [
    'keeps fields that a lobby event leaves empty',
    'TABLE_GAME_LOBBY_UPDATED',
    { matchId: 'a', players: [{}, {}], maxPlayers: null },
    [{ players: [{}, {}], maxPlayers: 4 }, {}],
    null,
  ],
  ['adds no match because of a lobby event', 'TABLE_GAME_LOBBY_UPDATED', { matchId: 'x' }, null, null],
  [
    'keeps the players if the start event names none',
    'TABLE_GAME_STARTED',
    { matchId: 'a' },
    [{ status: 'active', players: [{ userId: '1' }] }, {}],
    null,
  ],
  [
    'removes old winners if the end event names none',
    'LUDO_MATCH_FINISHED',
    { matchId: 'b' },
    [{}, { status: 'finished', winnerUserIds: undefined }],
    'b',
  ],
  [
    'reports the end of a match that is not in the list',
    'TABLE_GAME_FINISHED',
    { matchId: 'x' },
    [{}, {}],
    'x',
  ],
  ['ignores an event without a match', 'TABLE_GAME_FINISHED', undefined, null, null],
  ['ignores moves at a table', 'VIRU_STATE', { matchId: 'a' }, null, null],
])('%s', (_name, type, payload, changed, finished) => {
  // The reducer runs inside state updaters, so it must not modify the list it gets. The last line
  // compares the list with this copy.
  const before = structuredClone(GAMES);
  const { nextGames, finishedMatchId } = reduceRoomGameEvent(GAMES, type, payload as never);
  if (changed) expect(nextGames).toMatchObject(changed);
  else expect(nextGames).toBe(GAMES);
  // A missing id counts as null, which is how the table above writes it.
  expect(finishedMatchId ?? null).toBe(finished);
  expect(GAMES).toEqual(before);
});

// The removal is due 12,000 ms after the first report. The second one comes at 8,000 ms and must
// not start the time again, or the match would stay until 20,000 ms.
test('keeps an ended match for twelve seconds, even if its end is reported again', async () => {
  jest.useFakeTimers();
  useRoomStore.setState({ wsStatus: 'open' });
  mockGames.mockResolvedValue({ games: [table('a'), table('b')] });
  const { result } = await renderHook(() => useRoomTableGames('room'));
  const listed = () => result.current.map(({ matchId }) => matchId);
  expect(listed()).toEqual(['a', 'b']);
  const end = () => act(() => emitTableGameEvent('TABLE_GAME_FINISHED', { matchId: 'a' }));
  await end();
  await act(() => jest.advanceTimersByTime(8_000));
  await end();
  // 8,000 + 3,999 = 11,999 ms, the last moment at which the match is still listed.
  await act(() => jest.advanceTimersByTime(3_999));
  expect(listed()).toEqual(['a', 'b']);
  await act(() => jest.advanceTimersByTime(1));
  expect(listed()).toEqual(['b']);
});

test('keeps an ended match whose table is open again', async () => {
  jest.useFakeTimers();
  useRoomStore.setState({ wsStatus: 'open' });
  mockGames.mockResolvedValue({ games: [table('a')] });
  const { result } = await renderHook(() => useRoomTableGames('room'));
  const game = { matchId: 'a', status: 'waiting' };
  await act(() => emitTableGameEvent('TABLE_GAME_FINISHED', { matchId: 'a' }));
  await act(() => emitTableGameEvent('ROOM_GAMES_DELTA', { action: 'update', game }));
  // The timer from the first event still fires here, but it removes the match only if its status
  // is "finished", and the delta has set it back to "waiting".
  await act(() => jest.advanceTimersByTime(12_000));
  expect(result.current).toMatchObject([game]);
});

test('loads the list again after a reconnect, because events were missed', async () => {
  useRoomStore.setState({ wsStatus: 'open' });
  mockGames.mockResolvedValue({ games: [table('a')] });
  const { result } = await renderHook(() => useRoomTableGames('room'));
  mockGames.mockResolvedValue({ games: [table('c')] });
  // Each status gets its own `act`, so that the hook renders with the closed socket in between. If
  // both were set at once, its effect would see no change and load nothing.
  for (const wsStatus of ['closed', 'open'] as const)
    await act(async () => useRoomStore.setState({ wsStatus }));
  // The loaded list replaces the old one, so "a" is gone.
  expect(result.current).toMatchObject([{ matchId: 'c' }]);
});

test("opens the user's match when it begins, but not while they see it or use a sheet or another screen", async () => {
  connectSession({ ...session, userId: () => '1' } as never);
  useRoomStore.setState({ isInRoomScreen: true });
  const open = jest.fn();
  const show = (initialProps: RoomGame[]) =>
    renderHook((games: RoomGame[]) => useOwnMatchStart(games, open), { initialProps });
  const { rerender, unmount } = await show([]);
  // Shows the match as waiting before it becomes active, because the hook opens only matches that
  // it has seen waiting with the user in a seat.
  const begin = async (matchId: string, userId = '1') => {
    await rerender([table(matchId, { players: [{ userId }] })]);
    await rerender([table(matchId, { players: [{ userId }], status: 'active' })]);
  };
  const opened = () => open.mock.calls.map(([game]) => game.matchId);
  // Only user 2 has a seat in "a", so it isn't opened for user 1.
  await begin('a', '2');
  await begin('b');
  expect(opened()).toEqual(['b']);

  // The sheet already shows the type of game that `table` creates. The hook therefore stops
  // waiting for "c", and closing the sheet doesn't open it afterwards.
  await act(() => openRoomSheet('game', { game: 'ludo' }));
  await begin('c');
  await act(() => closeRoomSheet());
  expect(opened()).toEqual(['b']);

  // A sheet without the game only delays the opening: "d" is still awaited and opens as soon as
  // the sheet is closed.
  await act(() => openRoomSheet('messages'));
  await begin('d');
  expect(opened()).toEqual(['b']);
  await act(() => closeRoomSheet());
  expect(opened()).toEqual(['b', 'd']);

  await act(() => useRoomStore.setState({ isInRoomScreen: false }));
  await begin('e');
  expect(opened()).toEqual(['b', 'd']);
  await act(() => useRoomStore.setState({ isInRoomScreen: true }));
  expect(opened()).toEqual(['b', 'd', 'e']);

  // The match begins while the room's screen is closed.
  const players = [{ userId: '1' }];
  // Awaited matches are kept outside the hook, so "f" is remembered after the unmount and opens
  // when a new instance first sees it active.
  await rerender([table('f', { players })]);
  await unmount();
  await show([table('f', { players, status: 'active' })]);
  expect(opened()).toEqual(['b', 'd', 'e', 'f']);
  resetRoomModals();
});
