import {
  clearLatestTableResult,
  emitBlindDateEvent,
  emitLudoState,
  emitRoundGameEvent,
  emitTableGameEvent,
  getLatestRoundSettlement,
  getLatestTableResult,
  isStaleLudoState,
  ludoOrder,
  normalizeLudoMatch,
  onBlindDateEvent,
  onLudoState,
  onRoundGamePhase,
  onTableGameEvent,
  setRoundGameModalState,
  stashSettledBalance,
} from './event-buses';

test('a table-game event that comes over both sockets is delivered once', () => {
  jest.useFakeTimers({ now: 0 });
  const heard: unknown[] = [];
  const end = onTableGameEvent(({ payload }) => heard.push(payload));
  const send = (at: number, payload: string, id?: string) => {
    jest.setSystemTime(at);
    emitTableGameEvent('POOL_SHOT', payload, id);
  };
  send(0, 'first', 'a');
  send(9_999, 'repeat', 'a');
  // The id is forgotten ten seconds after the first event, not after the repeat.
  send(10_001, 'long after', 'a');
  send(10_001, 'without id');
  send(10_001, 'without id');
  end();
  send(10_002, 'nobody listens');
  expect(heard).toEqual(['first', 'long after', 'without id', 'without id']);
  jest.useRealTimers();
});

test('a view that opens late finds the result of its match, else of the match that ended last', () => {
  const finish = (matchId: unknown, winner: string) =>
    emitTableGameEvent('TABLE_GAME_FINISHED', { matchId, winner });
  finish(1, 'asha');
  finish('2', 'ravi');
  finish(1, 'meera');
  expect(getLatestTableResult('1')?.winner).toBe('meera');
  expect(getLatestTableResult()?.winner).toBe('ravi');
  expect(getLatestTableResult('unknown')?.winner).toBe('ravi');
  // The user gives up match 3, but the others play on.
  clearLatestTableResult('3');
  finish('3', 'omar');
  // The earlier results are out of date by now.
  expect(getLatestTableResult('3')).toBeNull();
  finish('4', 'kabir');
  clearLatestTableResult('2');
  expect(getLatestTableResult('3')?.winner).toBe('kabir');
  clearLatestTableResult();
  expect(getLatestTableResult('1')).toBeNull();
});

test('normalizes Ludo states, and drops those without a match', () => {
  const heard: unknown[] = [];
  const end = onLudoState(({ _id, status }) => heard.push([_id, status]));
  for (const match of [
    { _id: 7, status: 'cancelled' },
    { _id: 'a', status: 'active' },
    { status: 'x' },
    null,
  ])
    emitLudoState(match);
  end();
  expect(heard).toEqual([
    ['7', 'abandoned'],
    ['a', 'in_progress'],
  ]);
});

test.each<[string, object, object, boolean]>([
  ['a lower sequence number', { stateSeq: 5 }, { stateSeq: 6 }, true],
  ['the same sequence number', { stateSeq: 6 }, { stateSeq: 6 }, false],
  ['the end of the match', { stateSeq: 1, status: 'finished' }, { stateSeq: 9 }, false],
  ['another match', { _id: 'other', stateSeq: 1 }, { stateSeq: 9 }, false],
  ['an earlier time', { updatedAt: '2026-01-01' }, { stateSeq: 6, updatedAt: '2026-01-02' }, true],
  ['a later time', { lastActionAt: '2026-01-03', stateSeq: 1 }, { updatedAt: '2026-01-02' }, false],
])('tells whether a Ludo state with %s is outdated', (_, state, accepted, isStale) => {
  const match = (fields: object) => normalizeLudoMatch({ _id: 'm', ...fields })!;
  expect(isStaleLudoState(match(state), ludoOrder(match(accepted)))).toBe(isStale);
});

test('recognizes a round game by its key or title, in any letter case', () => {
  const heard: unknown[] = [];
  const ends = ['Vodiza', 'fruit-slot'].map((game) =>
    onRoundGamePhase(game, ({ phase }) => heard.push([game, phase])),
  );
  emitRoundGameEvent('GAME_ROUND_PHASE', { game: 'greedy', phase: 'betting' });
  emitRoundGameEvent('GAME_ROUND_PHASE', { phase: 'lost' });
  emitRoundGameEvent('GAME_ROUND_SETTLED', { game: 'GREEDY', payout: 5 });
  for (const end of ends) end();
  expect(heard).toEqual([['Vodiza', 'betting']]);
  expect(getLatestRoundSettlement('greedy')?.payout).toBe(5);
});

test('returns a balance that was held back for an open game only once', () => {
  setRoundGameModalState('greedy', true, 'calculating');
  stashSettledBalance('greedy', 1200);
  expect(setRoundGameModalState('greedy', false)).toBe(1200);
  expect(setRoundGameModalState('greedy', false)).toBeNull();
});

test('calls the other listeners for blind dates when one fails', () => {
  const log = jest.spyOn(console, 'error').mockImplementation(() => {});
  const heard = jest.fn();
  const ends = [
    onBlindDateEvent(() => {
      throw new Error('Faulty');
    }),
    onBlindDateEvent(heard),
  ];
  emitBlindDateEvent({ type: 'BLIND_DATE_MATCHED' });
  for (const end of ends) end();
  expect(heard).toHaveBeenCalledTimes(1);
  log.mockRestore();
});

test('calls a listener that subscribes during an event only for the next one', () => {
  const heard: string[] = [];
  const ends = [onLudoState(() => ends.push(onLudoState(() => heard.push('late'))))];
  emitLudoState({ _id: 'm' });
  expect(heard).toEqual([]);
  for (const end of ends) end();
});
