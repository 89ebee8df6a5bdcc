/*
 * Drives MatchSession through its methods, a fake backend and the event bus, and checks the view
 * it exposes. The helper `open` installs the routes, opens a session and waits until it has
 * stopped resolving; a test then calls an action or emits an event and reads the view again. Tests
 * about timing use fake timers or hold back a reply until they release it. The latest result, the
 * query cache and the connected user are shared between tests: the first two are cleared after
 * each test, while the user stays as last set.
 */
import { waitFor } from '@testing-library/react-native';
import { WALLET_QUERY_KEY } from '@/hooks/use-wallet';
import { clearLatestTableResult, emitReconnected, emitTableGameEvent } from '@/lib/event-buses';
import { showToast } from '@/lib/platform/toast';
import { queryClient } from '@/lib/query-client';
import { session as connected, connectSession } from '@/lib/session';
import { fakeBackend, later, type Reply, type Routes } from '@/scripts/jest/backend';
import { until } from '@/scripts/jest/waiting';
import type { TableMatch } from '@/shared/wire/table-games';
import { type MatchPlace, MatchSession, type MatchView } from './match-session';

jest.mock('@/lib/platform/toast', () => ({ showToast: jest.fn() }));

/**
 * A waiting table whose host, asha, is its only player. Overrides replace whole fields, so passing
 * `players` replaces the list and does not add to it.
 */
const match = (fields: Partial<TableMatch> = {}): TableMatch => ({
  _id: 'm1',
  gameType: 'viru',
  status: 'waiting',
  hostUserId: 'asha',
  players: [{ userId: 'asha' }],
  maxPlayers: 4,
  ...fields,
});
const gone = () => ({ status: 404, body: { code: 'MATCH_NOT_FOUND', message: 'This table is gone.' } });
/**
 * Makes a route that gives the same body at each call, whatever the request contains.
 */
const answer = (body: unknown) => () => ({ body });

const ACTIVE = 'GET /games/table/active';
const M1 = 'GET /games/viru/m1';
const noTable = answer({ match: null });

/**
 * Does nothing at first, so that afterEach can call it before any test has used `open`. Tests that
 * close their session themselves have it closed a second time here, so closing twice must be
 * harmless.
 */
let closeLast = () => {};

/**
 * Each call creates a new MatchSession. What a second `open` in a test still knows of an earlier
 * match therefore comes from state kept outside the instance.
 */
async function open(place: MatchPlace, routes: Routes, hasSeenResult?: () => boolean) {
  const { callsOf } = fakeBackend(routes);
  const session = new MatchSession<object>('viru');
  const close = session.open(place, hasSeenResult);
  closeLast = close;
  // Gives up after 50 rounds of 2 ms, so a session that never finishes resolving fails an
  // expectation and does not block the test. The wait needs real timers: under fake ones, the
  // first round would never end.
  for (let i = 0; i < 50 && session.getView().resolving; i++)
    await new Promise((resolve) => setTimeout(resolve, 2));
  // `view` is getView detached from its session, so getView must work without a `this` from the
  // caller.
  return { session, close, callsOf, view: session.getView };
}

// A result outlives the session that was open when it arrived, so without this clearing it could
// appear in the next test.
afterEach(() => {
  closeLast();
  clearLatestTableResult();
  queryClient.clear();
});

// Each row holds a title, the place to open, the routes and the part of the view to compare. The
// last row also covers two conversions: `coinBuyIn: 500` in the reply is shown as `buyIn: 500`,
// and the deadline 5, sent beside the state, appears both in the view and inside gameState.
test.each<[string, MatchPlace, Routes, Partial<MatchView<object>>]>([
  [
    'the requested match, with its result if it is over',
    { initialMatchId: 'm1', autoJoin: true },
    { [M1]: answer({ match: match({ status: 'finished', winnerUserIds: ['ravi'] }) }) },
    { result: expect.objectContaining({ status: 'finished', winnerUserIds: ['ravi'] }) },
  ],
  [
    'its winners if the server names them only in the match',
    { initialMatchId: 'm1' },
    {
      [M1]: answer({
        match: match({ status: 'finished', winnerUserIds: ['ravi'] }),
        result: { status: 'finished' },
      }),
    },
    { result: expect.objectContaining({ winnerUserIds: ['ravi'] }) },
  ],
  [
    "the user's running match if the requested one is gone",
    { initialMatchId: 'm9' },
    { 'GET /games/viru/m9': gone, [ACTIVE]: answer({ match: match() }), [M1]: answer({ match: match() }) },
    { match: match(), error: null },
  ],
  [
    'an error if neither match exists',
    { initialMatchId: 'm9' },
    { 'GET /games/viru/m9': gone, [ACTIVE]: noTable },
    { match: null, error: 'This table is gone.' },
  ],
  [
    'that the user is at a table of another game',
    { roomId: 'r1' },
    { [ACTIVE]: answer({ match: { _id: 'c1', gameType: 'carrom' } }) },
    { match: null, activeElsewhere: { _id: 'c1', gameType: 'carrom' } },
  ],
  [
    'the table of the room',
    { roomId: 'r1' },
    {
      [ACTIVE]: noTable,
      'GET /rooms/r1/games': answer({ games: [{ gameType: 'viru', status: 'active', matchId: 'm1' }] }),
      [M1]: answer({
        match: match({ status: 'active', coinBuyIn: 500 }),
        state: { card: 7 },
        turnExpiresAt: 5,
      }),
    },
    {
      match: match({ status: 'active', buyIn: 500 }),
      gameState: { card: 7, turnExpiresAt: 5 },
      turnExpiresAt: 5,
    },
  ],
])('after opening, the game shows %s', async (_, place, routes, expected) => {
  const { view } = await open(place, routes);
  expect(view()).toMatchObject({ resolving: false, ...expected });
});

// The room lists both tables alike. Only the reply for m0 itself says that it is closed, so the
// session has to load m0 before it can go on to m1.
test('skips a table in the room if the user is not invited', async () => {
  const table = (matchId: string) => ({ gameType: 'viru', status: 'waiting', matchId });
  const { view } = await open(
    { roomId: 'r1' },
    {
      [ACTIVE]: noTable,
      'GET /rooms/r1/games': answer({ games: [table('m0'), table('m1')] }),
      'GET /games/viru/m0': answer({ match: match({ _id: 'm0', isClosed: true }) }),
      [M1]: answer({ match: match() }),
    },
  );
  expect(view().match?._id).toBe('m1');
});

test('pays only once for a table when the response is lost, and shows that table', async () => {
  let isOpened = false;
  const { session, view, callsOf } = await open(
    {},
    {
      [ACTIVE]: () => ({ body: { match: isOpened ? match() : null } }),
      'POST /games/viru/create'() {
        // The table is created before the request fails, as when only the response is lost. From
        // then on the request for the active match finds m1.
        isOpened = true;
        throw new TypeError('Failed to fetch');
      },
      [M1]: answer({ match: match() }),
    },
  );
  await session.create({ buyIn: 5, maxPlayers: 2, payoutMode: 'winner_takes_all', gameMode: 'classic' });
  expect(view()).toMatchObject({ match: match(), error: null });
  // A second create request would take the buy-in again, so the session has to find the table by
  // asking for it.
  expect(callsOf('POST /games/viru/create')).toHaveLength(1);
});

test.each([
  ['join', (session: MatchSession<object>) => session.join()],
  ['create', (session: MatchSession<object>) => session.create({ buyIn: 5 } as never)],
])('a lost request to %s a table is not repeated after the game was closed', async (_, press) => {
  // Both routes share this mock, so the single call expected at the end counts join and create
  // together.
  const lost = jest.fn(() => ({ status: 502 }));
  const { session, close } = await open(
    { initialMatchId: 'm1' },
    {
      [M1]: answer({ match: match() }),
      [ACTIVE]: noTable,
      'POST /games/viru/m1/join': lost,
      'POST /games/viru/create': lost,
    },
  );
  // Fake timers start only now because `open` polls with real ones.
  jest.useFakeTimers();
  const ended = press(session);
  close();
  // Twenty seconds let any scheduled repeat fire. The action is awaited afterwards, since it may
  // only settle once its timers have run.
  await jest.advanceTimersByTimeAsync(20_000);
  await ended;
  jest.useRealTimers();
  expect(lost).toHaveBeenCalledTimes(1);
});

test('ignores a response that arrives after the game was closed', async () => {
  let give = () => {};
  // Resolves once the request has reached the backend, which guarantees that `close` falls between
  // request and response.
  const isAsked = new Promise<void>((asked) => {
    fakeBackend({
      [M1]: () =>
        new Promise((resolve) => {
          give = () => resolve({ body: { match: match() } });
          asked();
        }),
    });
  });
  const session = new MatchSession<object>('viru');
  const close = session.open({ initialMatchId: 'm1' });
  await isAsked;
  close();
  give();
  // Leaves time for the late response to be handled; checking at once would pass even if it were
  // about to be applied.
  await new Promise((resolve) => setTimeout(resolve, 10));
  expect(session.getView().match).toBeNull();
});

test.each([
  ['it began', 'TABLE_GAME_STARTED'],
  ['a player moved', 'VIRU_STATE'],
])('shows the latest state of the match if %s while it was loading', async (_, type) => {
  // The first request takes the waiting match and emits the event before it replies, so its reply
  // is already out of date. The second takes the active one and emits nothing, because the list is
  // then empty; another event would ask for yet another load.
  const answers = [match(), match({ status: 'active' })];
  const { view, close } = await open(
    { initialMatchId: 'm1' },
    {
      [M1]() {
        const body = { match: answers.shift() };
        if (answers.length > 0) emitTableGameEvent(type, { matchId: 'm1' });
        return { body };
      },
    },
  );
  expect(view().match?.status).toBe('active');
  close();
});

test('a user who is already at a table of another game sees that table, and the reason', async () => {
  // False while the session opens, so that it starts without a table; the user is seated elsewhere
  // just before `create`.
  let isSeated = false;
  const { session, view } = await open(
    {},
    {
      [ACTIVE]: () => ({ body: { match: isSeated ? { _id: 'c1', gameType: 'carrom' } : null } }),
      'POST /games/viru/create': () => ({
        status: 409,
        body: { code: 'ALREADY_IN_ACTIVE_MATCH', message: 'You are already at a table.' },
      }),
    },
  );
  isSeated = true;
  await session.create({ buyIn: 5, maxPlayers: 2, payoutMode: 'winner_takes_all', gameMode: 'classic' });
  // The expected error is the code in words, not the server's message.
  expect(view()).toMatchObject({
    match: null,
    error: 'Already In Active Match',
    activeElsewhere: { gameType: 'carrom' },
  });
});

test('says at which table the user already is, if joining is refused for that', async () => {
  const { session, view } = await open(
    { initialMatchId: 'm1' },
    {
      [M1]: answer({ match: match() }),
      'POST /games/viru/m1/join': () => ({ status: 409, body: { code: 'ALREADY_IN_ACTIVE_MATCH' } }),
      [ACTIVE]: answer({ match: { _id: 'c1', gameType: 'carrom', status: 'waiting' } }),
    },
  );
  await session.join();
  expect(view().error).toBe('Already In Active Match');
  // The refusal itself does not name the table. The game in the toast comes from the request for
  // the active match.
  expect(showToast).toHaveBeenLastCalledWith('You are still at a Carrom table.');
});

test('joins a waiting table once, and only with `autoJoin`', async () => {
  const routes = { [M1]: answer({ match: match() }), 'POST /games/viru/m1/join': () => ({ status: 204 }) };
  const { callsOf } = await open({ initialMatchId: 'm1', autoJoin: true }, routes);
  expect(callsOf('POST /games/viru/m1/join')).toHaveLength(1);
  // The second `open` has its own backend, so its count starts at zero and does not include the
  // join above.
  expect((await open({ initialMatchId: 'm1' }, routes)).callsOf('POST /games/viru/m1/join')).toHaveLength(0);
});

test('handles only events of its own match, and shows a missed result until the user has seen it', async () => {
  // The user id is the string "7" while the event below names the number 7. The result is expected
  // to hold strings, so that ids can be compared.
  connectSession({ ...connected, userId: () => '7' } as never);
  const { session, view, close } = await open({ initialMatchId: 'm1' }, { [M1]: answer({ match: match() }) });
  emitTableGameEvent('TABLE_GAME_STARTED', { matchId: 'm2', state: { card: 1 } });
  expect(view().match?.status).toBe('waiting');
  emitTableGameEvent('TABLE_GAME_STARTED', { matchId: 'm1', state: { card: 2, turnExpiresAt: 9 } });
  expect(view()).toMatchObject({ match: { status: 'active' }, gameState: { card: 2 }, turnExpiresAt: 9 });
  // Closed before the match ends, so no session is open when the result arrives.
  close();
  emitTableGameEvent('TABLE_GAME_FINISHED', { matchId: 'm1', status: 'finished', winnerUserIds: [7] });

  // A game may be closed while its last shot still hides the result.
  for (const hasSeenResult of [false, true]) {
    // The order of the two values matters. The first session has not shown the result, so it is
    // kept for the next one; the second reports it as seen, and the third `open` below finds
    // nothing.
    const next = await open({}, { [ACTIVE]: noTable }, () => hasSeenResult);
    expect(next.view().result).toMatchObject({ status: 'finished', winnerUserIds: ['7'] });
    next.close();
  }
  expect((await open({}, { [ACTIVE]: noTable })).view().result).toBeNull();
  session.reset();
});

test('a lost request to join a table is not repeated after the user has left it', async () => {
  const lost = jest.fn(() => ({ status: 502 }));
  const { session, view } = await open(
    { initialMatchId: 'm1' },
    {
      [M1]: answer({ match: match() }),
      [ACTIVE]: noTable,
      'POST /games/viru/m1/join': lost,
      'POST /games/viru/m1/leave': answer({}),
    },
  );
  jest.useFakeTimers();
  const joined = session.join();
  // The join has failed once and may be waiting to try again when the user leaves.
  await session.leave();
  await jest.advanceTimersByTimeAsync(20_000);
  await joined;
  jest.useRealTimers();
  // One request, no match and no error: the abandoned join must neither run again nor report its
  // failure.
  expect([lost.mock.calls.length, view().match, view().error]).toEqual([1, null, null]);
});

test('loads a match again if its player has not seen the result', async () => {
  connectSession({ ...connected, userId: () => 'asha' } as never);
  const routes = { [M1]: answer({ match: match({ status: 'active' }) }), [ACTIVE]: noTable };
  // `() => false` says that the result was not seen, so m1 has to be remembered after closing.
  const { close } = await open({ initialMatchId: 'm1' }, routes, () => false);
  emitTableGameEvent('TABLE_GAME_FINISHED', { matchId: 'm1', status: 'finished', winnerUserIds: ['asha'] });
  close();
  const ended = { match: match({ status: 'finished' }), state: { pot: 10_000 } };
  // The server no longer reports an active match and the place names none, yet m1 is loaded. The
  // pot of 10,000 exists only in this reply, so seeing it proves the new request.
  const next = await open({}, { ...routes, [M1]: answer(ended) });
  expect(next.view().gameState).toMatchObject({ pot: 10_000 });
});

test.each([
  ['a match of others in the room has ended', { winnerUserIds: ['ravi'], ranks: [{ userId: 'omar' }] }],
  ['a table was closed before its match began', { status: 'cancelled' }],
])('does not show that %s', async (_, result) => {
  // Emitted before any session is open, so it could only reach the view as a stored result. The
  // first row names just ravi and omar; the second is a cancellation.
  emitTableGameEvent('GAME_RESULT', { matchId: 'm3', ...result });
  expect((await open({}, { [ACTIVE]: noTable })).view().result).toBeNull();
});

test('stays in the running match if an event of its lobby arrives late', async () => {
  const { view, close } = await open({ initialMatchId: 'm1' }, { [M1]: answer({ match: match() }) });
  emitTableGameEvent('TABLE_GAME_STARTED', { matchId: 'm1', state: { card: 1 } });
  // The late event says "waiting" and has no players. Applying either would send a running match
  // back to its lobby or empty its seats.
  emitTableGameEvent('TABLE_GAME_LOBBY_UPDATED', { matchId: 'm1', status: 'waiting', players: [] });
  expect(view()).toMatchObject({ match: { status: 'active' }, players: [{ userId: 'asha' }] });
  close();
});

test('loads the match if the event of its start contains no state', async () => {
  // The route reads this variable at each request, so changing it before the event decides what
  // the reload gets.
  let body: object = { match: match() };
  const { view, close } = await open({ initialMatchId: 'm1' }, { [M1]: () => ({ body }) });
  body = { match: match({ status: 'active' }), state: { card: 3 } };
  emitTableGameEvent('TABLE_GAME_STARTED', { matchId: 'm1' });
  // The reload goes on after the emit has returned, so the state has to be waited for.
  await waitFor(() => expect(view().gameState).toMatchObject({ card: 3 }));
  close();
});

test('a match that the user has left does not come back with the response to an earlier request', async () => {
  const body = { match: match() };
  const reply = later<Reply>();
  // The first reply serves the opening. The second stays pending, so that `reset` runs while the
  // reload is under way.
  const replies = [{ body }, reply.promise];
  const { session, view } = await open({ initialMatchId: 'm1' }, { [M1]: () => replies.shift()! });
  const reloaded = session.reload();
  session.reset();
  reply.give({ body });
  await reloaded;
  expect(view().match).toBeNull();
});

test('shows the running match if the connection was lost when it started', async () => {
  let status: TableMatch['status'] = 'waiting';
  const { view, close } = await open(
    { initialMatchId: 'm1' },
    { [M1]: () => ({ body: { match: match({ status }) } }) },
  );
  status = 'active';
  // No game event is emitted here, so the reconnection alone has to make the session load the
  // match again.
  emitReconnected();
  await waitFor(() => expect(view().match?.status).toBe('active'));
  close();
});

test('does not show the result to a player who gives up, and keeps the match if the server refuses that', async () => {
  let isRefused = false;
  const running = match({ status: 'active' });
  const { session, view } = await open(
    { initialMatchId: 'm1' },
    {
      [M1]: answer({ match: running }),
      'POST /games/viru/m1/quit'() {
        // The end of the match is announced before the quit request is answered, so the session
        // must hold the result back while it does not yet know whether the server agrees.
        emitTableGameEvent('TABLE_GAME_FINISHED', { matchId: 'm1', status: 'finished', winnerUserIds: [7] });
        return isRefused ? { status: 409, body: { code: 'INVALID_STATE', message: 'No.' } } : { status: 204 };
      },
    },
  );
  const ends: unknown[] = [];
  // Records the result at every notification. Looking only at the final view would miss a result
  // that appeared briefly and was removed.
  session.subscribe(() => ends.push(view().result));
  isRefused = true;
  await session.forfeit();
  // After a refusal the match is still the running one, although an event has already called it
  // finished.
  expect(view()).toMatchObject({ match: running, error: expect.any(String) });
  isRefused = false;
  await session.forfeit();
  expect(view().match).toBeNull();
  expect(ends.filter(Boolean)).toEqual([]);
});

test('reloads the balance after paying a fee and after the match', async () => {
  const isStale = () => queryClient.getQueryState(WALLET_QUERY_KEY)?.isInvalidated;
  // Writing data to the query cache clears its invalidated mark. The second call is therefore
  // needed, or the mark left by the join would satisfy the check after the match.
  const read = () => queryClient.setQueryData(WALLET_QUERY_KEY, { goldCoins: 9 });
  const { session } = await open(
    { initialMatchId: 'm1' },
    { [M1]: answer({ match: match() }), 'POST /games/viru/m1/join': () => ({ status: 204 }) },
  );
  read();
  await session.join();
  expect(isStale()).toBe(true);
  read();
  emitTableGameEvent('TABLE_GAME_FINISHED', { matchId: 'm1', status: 'finished', winnerUserIds: ['asha'] });
  expect(isStale()).toBe(true);
});

test('shows why an action was refused', async () => {
  const { session, view } = await open(
    { initialMatchId: 'm1' },
    {
      [M1]: answer({ match: match() }),
      'POST /games/viru/m1/start': () => ({ status: 409, body: { code: 'NEED_MORE_PLAYERS', message: 'x' } }),
    },
  );
  await session.start();
  // The code NEED_MORE_PLAYERS is turned into words; the message "x" is not shown. `busy` returns
  // to null so that the next action is possible.
  expect(view()).toMatchObject({ busy: null, error: 'Need More Players', match: { status: 'waiting' } });
});

test('adds a normal bot if the argument is a press event', async () => {
  const { session, view, callsOf } = await open(
    { initialMatchId: 'm1' },
    {
      [M1]: answer({ match: match() }),
      'POST /games/viru/m1/bot': answer(match({ players: [{ userId: 'asha' }, { userId: 'bot_1' }] })),
    },
  );
  // A button that uses `addBot` directly as its handler passes the press event as the argument. It
  // must not end up in the request as the difficulty.
  await session.addBot({ nativeEvent: {} });
  expect(callsOf('POST /games/viru/m1/bot')[0]?.body).toEqual({ difficulty: 'normal' });
  expect(view().match?.players).toHaveLength(2);
});

test('updates the players as soon as the host removes one or adds a bot, without waiting for an event', async () => {
  const { session, view } = await open(
    { initialMatchId: 'm1' },
    {
      [M1]: answer({ match: match({ players: [{ userId: 'asha' }, { userId: 'ravi' }] }) }),
      'POST /games/viru/m1/kick': () => ({ status: 204 }),
      'POST /games/viru/m1/bot': answer(match({ players: [{ userId: 'asha' }, { userId: 'bot_1' }] })),
    },
  );
  // The kick reply has no body and the match route would still list ravi, so the session has to
  // remove him from its own list.
  await session.kick('ravi');
  expect(view().players).toEqual([{ userId: 'asha' }]);
  await session.addBot();
  expect(view().players).toEqual([{ userId: 'asha' }, { userId: 'bot_1' }]);
});

test('keeps a player who joins while a bot is being added', async () => {
  const players = [{ userId: 'asha' }];
  const { session, view } = await open(
    { initialMatchId: 'm1' },
    {
      // The list is copied for each reply because the array is changed later; a shared one would
      // alter replies already given.
      [M1]: () => ({ body: { match: match({ players: [...players] }) } }),
      'POST /games/viru/m1/bot': () => {
        // The reply is fixed at asha and bot_1. Then ravi joins and the event carries all three,
        // so the reply arrives last but is older. Applying it as it is would drop ravi and leave
        // two players.
        players.push({ userId: 'bot_1' });
        const body = match({ players: [...players] });
        players.push({ userId: 'ravi' });
        emitTableGameEvent('TABLE_GAME_LOBBY_UPDATED', { matchId: 'm1', players: [...players] });
        return { body };
      },
    },
  );
  await session.addBot();
  expect(view().players).toHaveLength(3);
});

test.each<
  [string, Routes, Partial<MatchView<object>>, string, (session: MatchSession<object>) => Promise<void>]
>([
  [
    'join a new table',
    { [ACTIVE]: noTable },
    { players: [{ userId: 'asha' }, { userId: 'ravi' }] },
    'TABLE_GAME_LOBBY_UPDATED',
    (session) => session.create({ buyIn: 5 } as never),
  ],
  [
    'move in a new match',
    { [ACTIVE]: answer({ match: match() }) },
    { gameState: { seq: 2, turnExpiresAt: null } },
    'VIRU_STATE',
    (session) => session.start(),
  ],
])('others can %s before its response arrives', async (_, routes, expected, type, press) => {
  // Switches the match route to the newer version, so a session that loads the match again after
  // the event gets both players and `seq: 2`.
  let isNewer = false;
  const response = later<Reply>();
  const { session, view, callsOf } = await open(
    {},
    {
      ...routes,
      'POST /games/viru/create': () => response.promise,
      'POST /games/viru/m1/start': () => response.promise,
      [M1]: () =>
        isNewer
          ? {
              body: {
                match: match({ players: [{ userId: 'asha' }, { userId: 'ravi' }] }),
                state: { seq: 2 },
              },
            }
          : { body: { match: match() } },
    },
  );
  const pressed = press(session);
  // Waits until the action has reached the backend. Each row uses only one of the two routes, so
  // their sum shows either.
  await until(
    () => callsOf('POST /games/viru/create').length + callsOf('POST /games/viru/m1/start').length > 0,
  );
  isNewer = true;
  emitTableGameEvent(type, { matchId: 'm1', state: { seq: 2 } });
  // The held response is older than the event: `seq: 1` against 2. Its body has the fields of a
  // match and also a nested `match`, so it can answer both create and start.
  response.give({ body: { ...match(), match: match(), state: { seq: 1 } } });
  await pressed;
  expect(view()).toMatchObject(expected);
});

test('shows a started match without an error when the response to the start is lost', async () => {
  let status: TableMatch['status'] = 'waiting';
  const { session, view } = await open(
    { initialMatchId: 'm1' },
    {
      [M1]: () => ({ body: { match: match({ status }) } }),
      'POST /games/viru/m1/start': () => {
        // The match starts although the reply is a 504, so the failure alone can't tell the
        // session what happened. It has to load the match before it shows an error.
        status = 'active';
        return { status: 504 };
      },
    },
  );
  await session.start();
  expect(view()).toMatchObject({ busy: null, error: null, match: { status: 'active' } });
});

test.each([ACTIVE, M1])('a single failed request to %s does not hide the running match', async (refused) => {
  jest.useFakeTimers();
  let isRefused = true;
  // Refuses the first call with 503 and passes later ones to the real route. Only the route named
  // by the row is wrapped.
  const once = (reply: Routes[string]) => (call: Parameters<Routes[string]>[0]) => {
    if (!isRefused) return reply(call);
    isRefused = false;
    return { status: 503 };
  };
  const routes: Routes = {
    [ACTIVE]: answer({ match: match() }),
    [M1]: answer({ match: match({ status: 'active' }) }),
  };
  fakeBackend({ ...routes, [refused]: once(routes[refused]!) });
  // The helper `open` is not used because its polling would stand still under fake timers.
  const session = new MatchSession<object>('viru');
  const close = session.open({ roomId: 'r1' });
  await jest.advanceTimersByTimeAsync(5_000);
  expect(session.getView()).toMatchObject({ match: { status: 'active' }, resolving: false, error: null });
  close();
  jest.useRealTimers();
});

test.each([
  ['is running stays', 'active', 'm1'],
  ['has not started is replaced', 'waiting', 'm2'],
] as const)('with an invitation to another table, a match that %s', async (_, status, shown) => {
  connectSession({ ...connected, userId: () => 'asha' } as never);
  const { session, view, close } = await open(
    { initialMatchId: 'm1' },
    {
      [M1]: answer({ match: match({ status }) }),
      'GET /games/viru/m2': answer({ match: match({ _id: 'm2' }) }),
    },
  );
  close();
  // Reopens the same session, which still holds m1. Only a waiting match may give way to the
  // invitation; a running one stays on screen.
  session.open({ initialMatchId: 'm2' });
  await until(() => !view().resolving);
  expect(view().match?._id).toBe(shown);
});

test('an invitation to the next match shows its lobby, and the previous result never appears again', async () => {
  const routes = {
    [M1]: answer({ match: match({ status: 'active' }), state: { card: 1 } }),
    'GET /games/viru/m2': answer({ match: match({ _id: 'm2' }) }),
  };
  const { session, view, close } = await open({ initialMatchId: 'm1' }, routes);
  emitTableGameEvent('TABLE_GAME_FINISHED', { matchId: 'm1', status: 'finished', winnerUserIds: ['asha'] });
  close();
  // The same session moves on to m2, so result and state of m1 must both be gone, not just the
  // match.
  session.open({ initialMatchId: 'm2' });
  await until(() => !view().resolving);
  expect(view()).toMatchObject({ match: { _id: 'm2' }, result: null, gameState: null });
  // A new session checks that no copy of the old result was left outside the first one.
  expect((await open({}, { [ACTIVE]: noTable })).view().result).toBeNull();
});

test('a timeout event updates the deadline but keeps the state of the game', async () => {
  const running = match({ status: 'active' });
  const { view } = await open(
    { initialMatchId: 'm1' },
    { [M1]: answer({ match: running, state: { card: 1 }, turnExpiresAt: 5 }) },
  );
  const { gameState } = view();
  emitTableGameEvent('TABLE_GAME_TURN_TIMEOUT', { matchId: 'm1', turnExpiresAt: 9 });
  expect(view().turnExpiresAt).toBe(9);
  // `toBe` compares identity: an event that carries only a deadline must leave the very same state
  // object in place.
  expect(view().gameState).toBe(gameState);
});

test.each([
  [
    'has started meanwhile is not left, because the stake would be lost',
    { _id: 'c1', gameType: 'carrom', status: 'active' },
  ],
  ['was closed meanwhile is left', null],
])('a table of another game that %s', async (_, now) => {
  // This copy of the table is out of date: it says "waiting", but the server refuses the leave
  // with ALREADY_STARTED. The view must then follow what the server now reports, either the
  // started table or none.
  const table = { _id: 'c1', gameType: 'carrom', status: 'waiting' } as const;
  fakeBackend({
    [ACTIVE]: answer({ match: now }),
    'POST /games/carrom/c1/leave': () => ({ status: 409, body: { code: 'ALREADY_STARTED' } }),
    'POST /games/carrom/c1/quit': () => ({ status: 204 }),
  });
  const session = new MatchSession('viru');
  await session.forfeit(table);
  expect(session.getView()).toMatchObject({ activeElsewhere: now, error: null });
});

// The active match comes without a status. For carrom the session has to load the table first:
// "waiting" leads to leave and "active" to quit. Ludo and the drawing game use leave in either
// case, the latter under a path of its own.
test.each([
  ['waits for players', 'carrom', '/games/carrom/t1/leave', 'waiting'],
  ['is running', 'carrom', '/games/carrom/t1/quit', 'active'],
  ['is of Ludo', 'ludo', '/games/ludo/t1/leave', 'active'],
  ['is of the drawing game', 'guess-my-drawing', '/api/minigames/draw/t1/leave', 'active'],
])('gives up a table that %s, although the server only names its game', async (_, gameType, path, status) => {
  const { session, callsOf, view } = await open(
    {},
    {
      [ACTIVE]: answer({ match: { _id: 't1', gameType } }),
      'GET /games/carrom/t1': answer({ match: { status } }),
      // Only the expected path has a route, and it must be called exactly once.
      [`POST ${path}`]: () => ({ status: 204 }),
    },
  );
  await session.forfeit(view().activeElsewhere!);
  expect(callsOf(`POST ${path}`)).toHaveLength(1);
  expect(view()).toMatchObject({ activeElsewhere: null, error: null });
});

test('stops looking for a match when another one is opened', async () => {
  jest.useFakeTimers();
  connectSession({ ...connected, userId: () => 'asha' } as never);
  fakeBackend({
    // Always fails, so the search for m1 is still going on when the session is closed 100 ms
    // later.
    [M1]: () => ({ status: 503 }),
    [ACTIVE]: noTable,
    'GET /games/viru/m2': answer({ match: match({ _id: 'm2', status: 'active' }) }),
  });
  const session = new MatchSession('viru');
  const close = session.open({ initialMatchId: 'm1' });
  await jest.advanceTimersByTimeAsync(100);
  close();
  const end = session.open({ initialMatchId: 'm2' });
  // Gives the old search time to continue if it was not stopped. It could then put an error or an
  // empty table in place of m2.
  await jest.advanceTimersByTimeAsync(5_000);
  expect(session.getView()).toMatchObject({ match: { _id: 'm2' }, error: null });
  end();
  jest.useRealTimers();
});

test('never shows the result of a match that was given up in the window of another game', async () => {
  connectSession({ ...connected, userId: () => 'asha' } as never);
  const lost = match({ status: 'finished', winnerUserIds: ['ravi'] });
  const end = { matchId: 'm1', gameType: 'viru', status: 'finished', winnerUserIds: ['ravi'] };
  const first = await open(
    { initialMatchId: 'm1' },
    { [M1]: answer({ match: match({ status: 'active' }) }) },
  );
  first.close();
  fakeBackend({
    'POST /games/viru/m1/quit'() {
      emitTableGameEvent('TABLE_GAME_FINISHED', end);
      return { status: 204 };
    },
  });
  // Another instance gives the match up, so the session opened next can only learn of it from
  // shared state.
  await new MatchSession('carrom').forfeit({ _id: 'm1', gameType: 'viru', status: 'active' });
  // The server can still deliver m1 with ravi as the winner, so the result must stay hidden even
  // though it could be loaded.
  const again = await open({}, { [ACTIVE]: noTable, [M1]: answer({ match: lost }) });
  expect(again.view().result).toBeNull();
});
