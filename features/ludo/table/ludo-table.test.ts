import * as api from '@/features/minigames/api';
import { ApiError } from '@/lib/api/error';
import {
  clearLatestLudoResult,
  emitGameResult,
  emitLudoState,
  emitTableGameEvent,
  getLatestTableResult,
} from '@/lib/event-buses';
import type { LudoMatch, LudoPlayer } from '@/shared/wire/table-games';
import { LudoTable } from './ludo-table';

jest.mock('@/features/minigames/api');
const server = jest.mocked(api);

const player = (userId: string, color: string, tokens: number[]) => ({ userId, color, tokens }) as LudoPlayer;
const state = (stateSeq: number, change: Partial<LudoMatch> = {}): LudoMatch => ({
  _id: 'm',
  status: 'in_progress',
  currentTurnUserId: 'me',
  canRoll: true,
  players: [player('me', 'red', [5, -1, -1, -1]), player('you', 'yellow', [7, -1, -1, -1])],
  turnDurationSeconds: 15,
  turnStartedAt: `turn ${stateSeq}`,
  stateSeq,
  ...change,
});
const rolled = (stateSeq: number) => state(stateSeq, { canRoll: false, canMove: true, lastDiceValue: 2 });

let table: LudoTable;
let close: () => void;
const shown = () => table.getView().match!;

async function open(match: LudoMatch) {
  server.getLudoMatchDetails.mockResolvedValue(match);
  table = new LudoTable();
  close = table.open({ userId: 'me', matchId: 'm' });
  await jest.advanceTimersByTimeAsync(0);
}

beforeEach(() => {
  jest.useFakeTimers();
  jest.resetAllMocks();
  clearLatestLudoResult();
});
afterEach(() => {
  close();
  jest.useRealTimers();
});

test('ends with the newest state, whatever the order of arrival, and never goes back', async () => {
  for (let seed = 1; seed <= 12; seed++) {
    await open(state(1));
    const seen: number[] = [];
    const end = table.subscribe(() => seen.push(shown().stateSeq!));
    const order = [2, 3, 4, 5, 6, 7].sort((a, b) => ((a * seed * 7) % 11) - ((b * seed * 7) % 11));
    for (const seq of order) {
      emitLudoState(seq % 2 ? rolled(seq) : state(seq));
      await jest.advanceTimersByTimeAsync((seed * seq * 137) % 900);
    }
    await jest.advanceTimersByTimeAsync(2_000);
    expect(shown().stateSeq).toBe(7);
    expect(seen).toEqual(seen.toSorted((a, b) => a - b));
    end();
    close();
  }
});

test('shows a new roll for a while before the newest of the following states', async () => {
  await open(state(1));
  emitLudoState(rolled(2));
  emitLudoState(state(3));
  await jest.advanceTimersByTimeAsync(800);
  emitLudoState(state(4));
  expect(shown().stateSeq).toBe(2);
  await jest.advanceTimersByTimeAsync(400);
  expect(shown().stateSeq).toBe(4);
});

test('keeps the result on screen when an older state was still waiting to be shown', async () => {
  await open(state(1));
  emitLudoState(rolled(2));
  emitLudoState(state(3));
  emitGameResult({ matchId: 'm', winnerUserIds: ['you'] });
  await jest.advanceTimersByTimeAsync(2_000);
  expect(shown()).toMatchObject({ stateSeq: 3, status: 'finished', winnerUserId: 'you' });
});

test('shows a move at once, and takes back a refused one unless a result has arrived meanwhile', async () => {
  await open(rolled(2));
  let refuse = (_: unknown) => {};
  server.moveLudoToken.mockImplementation(() => new Promise((_, reject) => (refuse = reject)));

  const first = table.move(0);
  void table.move(0);
  expect(shown().players!.map(({ tokens }) => tokens[0])).toEqual([7, -1]);
  emitLudoState(state(1));
  refuse(new ApiError('No such token', 400));
  await first;
  expect(server.moveLudoToken).toHaveBeenCalledTimes(1);
  expect(shown().players!.map(({ tokens }) => tokens[0])).toEqual([5, 7]);
  expect(table.getView().error).toBe('No such token');

  const second = table.move(0);
  emitGameResult({ matchId: 'm', gameType: 'ludo', winnerUserIds: ['you'], rewards: { you: 1_900 } });
  refuse(new Error('late'));
  await second;
  expect(shown()).toMatchObject({ status: 'finished', winnerUserId: 'you' });
  expect(shown().players![1]!.payoutCoins).toBe(1_900);
});

test('gets a roll from an event if the response is lost, and otherwise shows an error', async () => {
  await open(state(1));
  const lost = new ApiError('Request timeout after 5000ms', 408, 'TIMEOUT');
  server.rollLudoDice.mockRejectedValue(lost);
  await table.roll();
  expect(table.getView()).toMatchObject({ isRolling: false, error: 'Request timed out. Please try again.' });

  table.showError(null);
  const roll = table.roll();
  emitLudoState(rolled(2));
  await roll;
  expect(table.getView()).toMatchObject({ error: null, match: { stateSeq: 2 } });
});

test('shows no error for a move whose response is lost if an event has confirmed it', async () => {
  await open(rolled(2));
  server.moveLudoToken.mockRejectedValue(new ApiError('Request timeout after 5000ms', 408, 'TIMEOUT'));
  const move = table.move(0);
  emitLudoState(state(3));
  await move;
  expect(table.getView()).toMatchObject({ error: null, match: { stateSeq: 3 } });
});

test('shows a match that has started, and no error, when the response is lost', async () => {
  await open(state(1, { status: 'waiting' }));
  server.startLudoMatch.mockRejectedValue(new ApiError('Lost', 504));
  server.getLudoMatchDetails.mockResolvedValue(state(2));
  await table.start();
  expect(table.getView()).toMatchObject({ match: { status: 'in_progress' }, error: null });
});

test("asks the server to play a turn that has expired by the phone's own clock, if no events arrive", async () => {
  await open(state(1));
  emitLudoState(state(2, { turnStartedAt: '2001-01-01T00:00:00Z' }));
  server.getLudoMatchDetails.mockResolvedValue(state(2, { turnStartedAt: '2001-01-01T00:00:00Z' }));
  await jest.advanceTimersByTimeAsync(14_000);
  expect(server.autoPlayLudoTurn).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(4_000);
  expect(server.autoPlayLudoTurn).toHaveBeenCalled();
});

test('looking up a table by its id does not join it', async () => {
  await open(state(1));
  server.getLudoMatchDetails.mockResolvedValue(state(1, { _id: 'found', status: 'waiting', coinBuyIn: 9 }));
  await table.find('found');
  expect(shown()._id).toBe('found');
  expect(server.joinLudoMatch).not.toHaveBeenCalled();
});

test.each<[string, () => Promise<LudoMatch>]>([
  ['unknown', () => Promise.reject(new ApiError('gone', 404))],
  ['given up', async () => state(1, { status: 'abandoned', players: [player('you', 'red', [])] })],
])('says that a table is gone if it is %s', async (_, answer) => {
  server.getLudoMatchDetails.mockImplementation(answer);
  server.getActiveLudoMatch.mockResolvedValue({ activeMatch: null });
  table = new LudoTable();
  close = table.open({ userId: 'me', matchId: 'other' });
  await jest.advanceTimersByTimeAsync(0);
  expect(table.getView()).toMatchObject({ isLoading: false, error: 'That game no longer exists.' });
});

test('loads the running match again after a failed request', async () => {
  server.getActiveLudoMatch
    .mockRejectedValueOnce(new ApiError('busy', 503))
    .mockResolvedValue({ activeMatch: state(1) });
  table = new LudoTable();
  close = table.open({ userId: 'me' });
  await jest.advanceTimersByTimeAsync(2_000);
  expect(table.getView()).toMatchObject({ isLoading: false, error: null, match: { _id: 'm' } });
});

test('does not show a result again after the user has gone on to another match', async () => {
  await open(state(1));
  emitGameResult({ matchId: 'm', gameType: 'ludo', winnerUserIds: ['you'] });
  close();
  server.getLudoMatchDetails.mockResolvedValue(state(1, { _id: 'n', status: 'waiting' }));
  close = table.open({ userId: 'me', matchId: 'n' });
  await jest.advanceTimersByTimeAsync(0);
  expect(shown()._id).toBe('n');
  close();
  server.getActiveLudoMatch.mockResolvedValue({ activeMatch: null });
  table = new LudoTable();
  close = table.open({ userId: 'me' });
  await jest.advanceTimersByTimeAsync(0);
  expect(table.getView()).toMatchObject({ isLoading: false, match: null });
});

test('does not show a result again after the back button has closed it, nor in another game', async () => {
  await open(state(1));
  const result = { matchId: 'm', winnerUserIds: ['me'] };
  emitGameResult(result);
  emitTableGameEvent('GAME_RESULT', result);
  expect(shown().status).toBe('finished');
  close();
  server.getActiveLudoMatch.mockResolvedValue({ activeMatch: null });
  table = new LudoTable();
  close = table.open({ userId: 'me' });
  await jest.advanceTimersByTimeAsync(0);
  expect(table.getView()).toMatchObject({ match: null, isLoading: false });
  expect(getLatestTableResult()).toBeNull();
});

test('a user who is already at a table of another game sees that table, and why none was created', async () => {
  server.getActiveLudoMatch.mockResolvedValue({ activeMatch: null });
  table = new LudoTable();
  close = table.open({ userId: 'me' });
  await jest.advanceTimersByTimeAsync(0);
  const other = { _id: 'c1', gameType: 'carrom' };
  server.getActiveTableMatchApi.mockResolvedValue({ match: other } as never);
  server.createLudoMatch.mockRejectedValue(new ApiError('Already seated.', 409, 'ALREADY_IN_ACTIVE_MATCH'));
  await table.create({} as never);
  expect(table.getView()).toMatchObject({ activeElsewhere: other, error: 'Already seated.' });
});
