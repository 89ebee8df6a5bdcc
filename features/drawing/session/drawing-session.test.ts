import { emitTableGameEvent } from '@/lib/event-buses';
import { fakeBackend, type Reply } from '@/scripts/jest/backend';
import type { DrawMatchState, DrawTurn } from '@/shared/wire/drawing';
import { DrawingSession } from './drawing-session';

const turn = (fields: Partial<DrawTurn> = {}): DrawTurn => ({
  roundNumber: 1,
  turnNumber: 1,
  artistUserId: 'me',
  ...fields,
});
const state = (
  stateSeq: number,
  status: DrawMatchState['status'],
  fields?: Partial<DrawTurn>,
): DrawMatchState => ({ matchId: 'm', stateSeq, status, turn: turn(fields) });
const STROKE = { type: 'stroke', tool: 'brush', color: '#000000', size: 5, points: [{ x: 0, y: 0 }] };
const emit = (type: string, payload: object) => emitTableGameEvent(type, { matchId: 'm', ...payload });
const settle = () => new Promise((resolve) => setTimeout(resolve, 5));

/** Opens a session. `first` answers the request for the match's state. */
function open(first: () => Reply | Promise<Reply>) {
  const backend = fakeBackend({
    'GET /api/minigames/draw/m/state': first,
    'GET /api/minigames/draw/m/snapshot': () => ({
      body: { actions: [{ ...STROKE, id: 'x:0', seq: 1 }], canvasSeq: 1 },
    }),
    'POST /api/minigames/draw/m/stroke': () => ({}),
  });
  const session = new DrawingSession('m', 'me');
  return { session, close: session.open(), view: session.getView, ...backend };
}

test('shows the canvas to somebody who joins during a turn, then each stroke once', async () => {
  const { close, view } = open(() => ({ body: state(5, 'drawing') }));
  await settle();
  expect(view().canvasActions).toHaveLength(1);
  emit('DRAW_STROKE', { stroke: { ...STROKE, id: 'x:1', seq: 2 } });
  emit('DRAW_STROKE', { stroke: { ...STROKE, id: 'x:1', seq: 2 } });
  emitTableGameEvent('DRAW_STROKE', { matchId: 'other', stroke: { ...STROKE, id: 'y:0', seq: 3 } });
  expect(view().canvasActions).toHaveLength(2);
  close();
});

test('loads the running match again after a failed request', async () => {
  jest.useFakeTimers();
  const replies: Reply[] = [{ status: 503 }, { body: state(5, 'drawing') }];
  const { close, view } = open(() => replies.shift()!);
  await jest.advanceTimersByTimeAsync(2_000);
  expect(view().matchState?.status).toBe('drawing');
  close();
  jest.useRealTimers();
});

test('a newer state is not overwritten by an older response or event', async () => {
  let answer = (_: Reply) => {};
  const { close, view } = open(() => new Promise<Reply>((resolve) => (answer = resolve)));
  emit('DRAW_STATE', state(7, 'drawing', { word: 'kite' }));
  answer({ body: state(6, 'word_choice') });
  await settle();
  expect(view().matchState).toMatchObject({ stateSeq: 7, status: 'drawing' });
  emit('DRAW_STATE', state(5, 'turn_end'));
  expect(view().matchState?.status).toBe('drawing');
  close();
});

test('keeps the word when later states omit it, and drops the choices once it is chosen', async () => {
  const { close, view } = open(() => ({ status: 500 }));
  const wordChoices = [{ word: 'kite' }];
  emit('DRAW_STATE', state(1, 'word_choice', { wordChoices }));
  emit('DRAW_STATE', state(2, 'word_choice'));
  expect(view().matchState?.turn).toMatchObject({ wordChoices });
  emit('DRAW_STATE', state(3, 'drawing', { word: 'kite' }));
  expect(view().matchState?.turn?.wordChoices).toBeUndefined();
  emit('DRAW_STATE', state(4, 'turn_end'));
  expect(view().matchState?.turn?.word).toBe('kite');
  emit('DRAW_STATE', state(5, 'drawing', { turnNumber: 2 }));
  expect(view().matchState?.turn?.word).toBeUndefined();
  close();
});

test('shows the letters that a hint reveals, and ignores a hint without a letter', () => {
  const { close, view } = open(() => ({ status: 500 }));
  emit('DRAW_STATE', state(1, 'drawing'));
  emit('DRAW_HINT', { letter: 'K', index: 0, blanks: 'K _ _ _' });
  emit('DRAW_HINT', { blanks: 'nothing' });
  expect(view().matchState?.turn).toMatchObject({ blanks: 'K _ _ _', revealedIndices: [0] });
  close();
});

test("sends the artist's strokes, and clears the canvas for the next turn", async () => {
  const { session, close, view, callsOf } = open(() => ({ status: 500 }));
  emit('DRAW_STATE', state(1, 'drawing'));
  session.addLocalPoint({ x: 0.1, y: 0.1 }, '#ff0000', 5, 'brush');
  session.endLocalStroke();
  const [sent] = callsOf('POST /api/minigames/draw/m/stroke');
  const { id } = sent!.body as { id: string };
  emit('DRAW_STROKE', { stroke: { ...STROKE, id, seq: 1 } });
  expect(view().canvasActions).toMatchObject([{ id: id.split(':')[0], color: '#ff0000' }]);
  session.sendLocalUndo();
  expect(view().canvasActions).toEqual([]);
  session.addLocalPoint({ x: 0.1, y: 0.1 }, '#ff0000', 5, 'brush');
  session.endLocalStroke();
  emit('DRAW_STATE', state(2, 'word_choice', { turnNumber: 2 }));
  expect(view().canvasActions).toEqual([]);
  emit('DRAW_STROKE', { stroke: { ...STROKE, id, seq: 1 } });
  expect(view().canvasActions).toHaveLength(1);
  close();
});

test('shows no drawing of the previous turn if the choice of the next word was missed offline', () => {
  const { close, view } = open(() => ({ status: 500 }));
  emit('DRAW_STATE', state(1, 'drawing'));
  for (const seq of [1, 2]) emit('DRAW_STROKE', { stroke: { ...STROKE, id: `old${seq}`, seq } });
  emit('DRAW_STATE', state(4, 'drawing', { turnNumber: 2 }));
  emit('DRAW_STROKE', { stroke: { ...STROKE, id: 'new', seq: 1 } });
  expect(view().canvasActions.map(({ id }) => id)).toEqual(['new']);
  close();
});

test('shows guesses to everybody, and "So close!" only to the player who guessed', async () => {
  const { session, close, view } = open(() => ({ status: 500 }));
  jest.useFakeTimers();
  emit('DRAW_GUESS_RESULT', { userId: 'ravi', isClose: true });
  expect(view().soCloseHint).toBeNull();
  emit('DRAW_GUESS_RESULT', { userId: 'me', isClose: true, isCorrect: true });
  jest.advanceTimersByTime(2_000);
  emit('DRAW_GUESS_RESULT', { userId: 'me', isClose: true });
  jest.advanceTimersByTime(2_499);
  expect(view()).toMatchObject({ soCloseHint: 'So close!', guessFeed: [] });
  jest.advanceTimersByTime(1);
  expect(view().soCloseHint).toBeNull();
  jest.useRealTimers();
  for (let count = 0; count < 50; count++) emit('DRAW_GUESS_CHAT', { userId: 'ravi', text: `${count}` });
  emit('DRAW_GUESS_RESULT', { userId: 'ravi', displayName: 'Ravi', isCorrect: true, scoreEarned: 90 });
  // Older guesses are dropped.
  expect(view().guessFeed).toHaveLength(41);
  expect(view().guessFeed.at(-1)).toMatchObject({ displayName: 'Ravi', isCorrect: true, scoreEarned: 90 });
  expect(session.submitGuess('   ')).toBeUndefined();
  close();
});
