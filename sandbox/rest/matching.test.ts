/*
 * Follows two players, Asha and Ravi, from a search through an offer to a shared table, quiz or
 * blind date. Actions go in as HTTP calls, and what the other side learns is read from that
 * player's own socket. Each test has its own sandbox, whose clock is moved by hand where an offer
 * or a quiz depends on time. The tests also cover how a search ends: by refusal, silence,
 * cancelling or a search of another kind.
 */
import type { BlindDateState, MatchAcceptance, PastDate } from '@/shared/wire/matching';
import type { TableAnswer } from '@/shared/wire/table-games';
import { createSandbox, type Sandbox } from '../server';
import { signedIn } from '../test-client';

let sandbox: Sandbox;
beforeEach(async () => {
  sandbox = await createSandbox({ port: 0 });
});
afterEach(() => sandbox.close());

/**
 * Both players send the same wish, because they have to want the same game to meet.
 */
const WISH = { game: 'viru', mode: 'classic', buyIn: 0 };

/** Signs in Asha and Ravi. `a` and `r` are their sockets. */
async function two() {
  const people = await Promise.all(['asha', 'ravi'].map((name) => signedIn(sandbox, name)));
  // `Promise.all` keeps the order of the names, so the first result is Asha. The cast to a pair
  // spares checks for undefined further on.
  const [asha, ravi] = people as [(typeof people)[0], (typeof people)[0]];
  // The sockets are open before any search starts, so no message about a match can be missed.
  const [a, r] = await Promise.all([asha.socket('/ws/me'), ravi.socket('/ws/me')]);
  return { asha, ravi, a, r };
}

test('brings two players who want the same game to one table when both accept', async () => {
  const { asha, ravi, a, r } = await two();
  await asha.call('POST', '/games/match/join', WISH);
  // Asha's call has finished by now, so Ravi's search finds hers at once and his ticket is already
  // pending.
  const { ticket } = (await ravi.call('POST', '/games/match/join', WISH)).body;
  expect(ticket.status).toBe('pending_match');
  const { matchId } = (await a.next('GAME_MATCH_FOUND')) as unknown as { matchId: string };
  await r.next('GAME_MATCH_FOUND');

  const accept = (who: typeof asha) => who.call<MatchAcceptance>('POST', `/games/match/${matchId}/accept`);
  // The first to accept has to wait. The second gets the room and table in the answer, and the
  // first learns of them through the socket.
  expect((await accept(ravi)).body).toEqual({ status: 'waiting' });
  const { status, roomId, tableMatchId } = (await accept(asha)).body;
  expect(status).toBe('ready');
  expect(await r.next('GAME_MATCH_READY')).toMatchObject({ matchId, roomId, tableMatchId });

  const meera = await signedIn(sandbox, 'meera');
  // The table is reserved for the matched pair, so a third person is turned away even with its id.
  expect((await meera.call('POST', `/games/viru/${tableMatchId}/join`)).body.code).toBe('INVITE_ONLY');
  await ravi.call('POST', `/games/viru/${tableMatchId}/join`);
  const { match } = (await asha.call<TableAnswer>('GET', `/games/viru/${tableMatchId}`)).body;
  // Asha has not called join, yet she holds the first seat: the match itself seated her.
  expect(match?.players.map(({ userId }) => userId)).toEqual([asha.userId, ravi.userId]);

  // After the start, a block no longer cancels the match.
  await asha.call('POST', `/games/viru/${tableMatchId}/start`);
  await ravi.call('POST', `/me/blocked/${asha.userId}`);
  expect((await asha.call('GET', '/games/match/state')).body.status).toBe('ready');
});

test('starts a quiz for two players once both had time to enter the room', async () => {
  const { asha, ravi, a } = await two();
  const quiz = { ...WISH, game: 'trivia' };
  for (const person of [asha, ravi]) await person.call('POST', '/games/match/join', quiz);
  const { matchId } = (await a.next('GAME_MATCH_FOUND')) as unknown as { matchId: string };
  for (const person of [asha, ravi]) await person.call('POST', `/games/match/${matchId}/accept`);
  const { roomId } = (await a.next('GAME_MATCH_READY')) as unknown as { roomId: string };
  const rooms = await Promise.all([asha, ravi].map((person) => person.socket(`/ws/rooms/${roomId}`)));
  for (const room of rooms) {
    // A PONG shows that the server is already serving this socket. Moving the clock earlier could
    // send the question before both players are in the room.
    room.send({ type: 'PING' });
    await room.next('PONG');
  }
  // Passes the time allowed for entering the room, after which the quiz asks its first question.
  sandbox.world().clock.set(sandbox.world().now() + 8_000);
  const [first, second] = await Promise.all(rooms.map((room) => room.next('TRIVIA_QUESTION')));
  expect(first!.payload).toMatchObject({ questionIndex: 0 });
  expect(second!.payload).toEqual(first!.payload);
});

// The last two columns are the reasons that Asha and Ravi receive, in this order. Whoever declines
// is told 'user_cancelled' while the other hears 'declined'; on silence both hear 'expired'. The
// functions read `sandbox` when they are called, because it isn't set yet when this table is
// built.
test.each([
  [
    'declines',
    (other: Awaited<ReturnType<typeof signedIn>>, id: string) =>
      other.call('POST', `/games/match/${id}/decline`),
    'declined',
    'user_cancelled',
  ],
  ['stays silent', () => sandbox.world().clock.set(sandbox.world().now() + 16_000), 'expired', 'expired'],
])('cancels an offer if the other player %s', async (_, act, reason, reasonForOther) => {
  const { asha, ravi, a, r } = await two();
  await asha.call('POST', '/games/match/join', WISH);
  await ravi.call('POST', '/games/match/join', WISH);
  const { matchId } = (await a.next('GAME_MATCH_FOUND')) as unknown as { matchId: string };
  // With Asha's consent given, the outcome hangs on Ravi alone.
  await asha.call('POST', `/games/match/${matchId}/accept`);
  await act(ravi, matchId);
  expect(await a.next('GAME_MATCH_CANCELLED')).toMatchObject({ matchId, reason });
  expect(await r.next('GAME_MATCH_CANCELLED')).toMatchObject({ matchId, reason: reasonForOther });
  // A late acceptance doesn't revive the offer.
  expect((await ravi.call('POST', `/games/match/${matchId}/accept`)).body.status).toBe('cancelled');
  // Asha had accepted, but she isn't put back into the search either.
  expect((await asha.call('GET', '/games/match/state')).body).toEqual({ status: 'idle' });
});

// The second row shows that the general cancel route also ends a search for a game.
test.each([
  ['/games/match/join', '/games/match/cancel'],
  ['/games/match/join', '/matching/cancel'],
  ['/blind-date/queue/join', '/blind-date/queue/leave'],
])('tells all phones when a search started by %s is ended by %s', async (join, cancel) => {
  const { asha, a } = await two();
  await asha.call('POST', join, WISH);
  await asha.call('POST', cancel);
  expect(await a.next('MATCHING_CANCELLED')).toMatchObject({ reason: 'user_cancelled' });
});

test('replaces a search for a game by one for a date', async () => {
  const { asha, a } = await two();
  await asha.call('POST', '/games/match/join', WISH);
  await asha.call('POST', '/blind-date/queue/join');
  expect(await a.next('MATCHING_CANCELLED')).toMatchObject({ reason: 'replaced', newKind: 'blind_date' });
  // The heartbeat asks about a game search, and the one now running is for a date.
  expect((await asha.call('POST', '/games/match/heartbeat')).body).toEqual({ inQueue: false });
  expect((await asha.call<BlindDateState>('GET', '/blind-date/state')).body.inQueue).toBe(true);
});

test('reveals the partners of a blind date only if both want it, and never matches them again after a report', async () => {
  const { asha, ravi, a, r } = await two();
  const meera = await signedIn(sandbox, 'meera');
  // Used again at the end, to see whether the same two are brought together a second time.
  const search = () =>
    Promise.all([asha, ravi].map((person) => person.call('POST', '/blind-date/queue/join')));
  await search();
  const { sessionId } = (await a.next('BLIND_DATE_MATCHED')) as unknown as { sessionId: string };
  const on = (who: typeof asha, way: string, body?: object) =>
    who.call('POST', `/blind-date/${sessionId}/${way}`, body);
  // There is no token until both have accepted.
  expect((await on(asha, 'token')).status).toBe(409);
  expect((await on(asha, 'accept')).body).toEqual({ started: false });
  expect((await on(ravi, 'accept')).body).toEqual({ started: true });
  // An outsider gets 404, the same as for a session that doesn't exist.
  expect((await on(meera, 'token')).status).toBe(404);
  expect((await asha.call('POST', '/blind-date/queue/join')).body.code).toBe('ALREADY_IN_SESSION');

  // `pass` is the wish to be revealed. The first wish alone shows nothing; the second reveals
  // both, one through the answer and the other through the socket.
  expect((await on(asha, 'pass')).body).toEqual({ revealed: false });
  expect((await on(ravi, 'pass')).body).toMatchObject({ revealed: true, partner: { userId: asha.userId } });
  expect(await a.next('BLIND_DATE_REVEALED')).toMatchObject({ partner: { userId: ravi.userId } });

  await on(asha, 'report', { reason: 'rude' });
  await r.next('BLIND_DATE_ENDED');
  // Ravi was writing a report, too.
  expect((await on(ravi, 'report', { reason: 'rude' })).status).toBe(204);
  // The history still holds the date after the reports, with the reveal.
  const [last] = (await ravi.call<{ items: PastDate[] }>('GET', '/blind-date/history')).body.items;
  expect(last).toMatchObject({ id: sessionId, wasRevealed: true });
  // Asha goes on waiting, although Ravi is searching, too.
  await search();
  expect((await asha.call<BlindDateState>('GET', '/blind-date/state')).body.inQueue).toBe(true);
});
