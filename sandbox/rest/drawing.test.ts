/*
 * Plays whole drawing matches over HTTP against a sandbox server, and looks into the server's
 * world for what responses don't show, such as the secret word and the wallets. Each test starts
 * its own server, signs people in, lets one of them create a match and then drives the turns by
 * calls. Time is moved by setting the world's clock, so turns run out without waiting. The first
 * test also listens to the messages sent to players and collects those that would reveal a word.
 * The others check who may skip a turn and when, and that simulated players can finish a match.
 */
import type { CanvasSnapshot, DrawMatchState } from '@/shared/wire/drawing';
import { createSandbox, type Sandbox } from '../server';
import { signedIn } from '../test-client';
import { overhear } from '../test-messages';
import type { DrawGame } from '../world/drawing-rules';
import { tableById } from '../world/table-matches';
import { walletOf } from '../world/wallets';

let sandbox: Sandbox;
beforeEach(async () => {
  // Port 0 asks the system for any free port, so test files that run side by side don't collide.
  sandbox = await createSandbox({ port: 0 });
});
afterEach(() => sandbox.close());

const BASE = '/api/minigames/draw';
/**
 * The `y` of 3 lies outside the canvas on purpose. The first test expects it to arrive as 1.
 */
const STROKE = { tool: 'brush', color: '#ff0000', size: 5, points: [{ x: 0.5, y: 3 }] };

test('sends strokes to the guessers in order but never the word, and charges only those who play again', async () => {
  const asha = await signedIn(sandbox, 'asha');
  const ravi = await signedIn(sandbox, 'ravi');
  const world = sandbox.world();
  const options = { entryFee: 100, maxPlayers: 4, hintsEnabled: true, accessMode: 'open' };
  const { matchId } = (await asha.call<{ matchId: string }>('POST', `${BASE}/create`, options)).body;
  const send = (user: typeof asha, path: string, body?: object) =>
    user.call('POST', `${BASE}/${matchId}/${path}`, body);
  const stateOf = async (user: typeof asha) =>
    (await user.call<DrawMatchState>('GET', `${BASE}/${matchId}/state`)).body;
  const table = tableById<DrawGame>(world, matchId);

  const heard: { type: string; payload: Record<string, unknown> }[] = [];
  // Collected here and checked later, because a failing expectation inside the listener would
  // throw into the code that sends the message.
  const leaks: unknown[] = [];
  overhear(world, (userId, event) => {
    const message = event as (typeof heard)[0];
    if (userId === ravi.userId) heard.push(message);
    // There is no state before the match starts, hence the defaults.
    const { artist, status, word, choices = [], guessed = [] } = table.state ?? {};
    // The artist knows the word, and at the end of a turn it is shown to everybody, so these
    // messages can't give anything away.
    if (artist === userId || status === 'turn_end' || status === 'finished') return;
    const text = JSON.stringify(message).toLowerCase();
    // While the artist is choosing, all offered words are secret. Afterwards only the chosen one
    // is, and only from those who haven't guessed it.
    const secrets = status === 'word_choice' ? choices : guessed.includes(userId) ? [] : [word!];
    // The quotes match the word only as a complete JSON string, so "car" is not reported because
    // of "card".
    if (secrets.some((secret) => text.includes(`"${secret}"`))) leaks.push(message);
  });
  // Empties the list as well, so the next check sees only newer messages.
  const takeTypes = () => heard.splice(0).map(({ type }) => type);

  expect(await stateOf(ravi)).toMatchObject({ status: 'waiting', config: { entryFee: 100, maxPlayers: 4 } });
  await send(ravi, 'join');
  expect(takeTypes()).toContain('DRAW_STATE');
  await send(asha, 'start');
  expect((await stateOf(asha)).turn?.wordChoices).toHaveLength(3);
  // Ravi is not the artist of this turn, so he is refused, whatever the index.
  expect((await send(ravi, 'choose-word', { wordIndex: 0 })).status).toBe(403);
  await send(asha, 'choose-word', { wordIndex: 2 });
  // A word can't be exchanged once it is chosen. The next check shows that index 2 still holds.
  expect((await send(asha, 'choose-word', { wordIndex: 1 })).status).toBe(409);
  const { word } = table.state!;
  expect(word).toBe(table.state!.choices[2]);
  // Drops the messages about the start and the choice, because the list below is compared as a
  // whole.
  takeTypes();

  await send(asha, 'stroke', { id: 'one:0', ...STROKE });
  // Repeats a stroke whose response was lost. It must be drawn once.
  await send(asha, 'stroke', { id: 'one:0', ...STROKE });
  await send(asha, 'fill', { id: 'two', x: 0.1, y: 0.2, color: '#00ff00' });
  // Neither this stroke nor Ravi's may use up a sequence number: the undo that follows must get 3,
  // right after the fill's 2.
  expect((await send(asha, 'stroke', { id: 'bad:0', ...STROKE, color: 'url(x)' })).status).toBe(400);
  expect((await send(ravi, 'stroke', { id: 'foe:0', ...STROKE })).status).toBe(403);
  await send(asha, 'undo');
  // Arrays must have equal lengths to match, so this also proves that the repeated stroke and the
  // two refused ones sent nothing to Ravi.
  expect(heard.splice(0)).toMatchObject([
    { type: 'DRAW_STROKE', payload: { stroke: { id: 'one:0', seq: 1, points: [{ x: 0.5, y: 1 }] } } },
    { type: 'DRAW_FILL', payload: { fill: { id: 'two', seq: 2 } } },
    { type: 'DRAW_UNDO', payload: { undoneActionId: 'two', newSeq: 3 } },
  ]);
  const snapshot = (await ravi.call<CanvasSnapshot>('GET', `${BASE}/${matchId}/snapshot`)).body;
  // The undo removes the fill but counts as a step itself, so one action remains while the
  // sequence number is 3.
  expect(snapshot).toMatchObject({ actions: [{ id: 'one:0' }], canvasSeq: 3 });

  await send(ravi, 'guess', { guess: 'quite another thing' });
  // The word with something added is close but not right. The next guess shows that capitals and a
  // leading space don't matter.
  await send(ravi, 'guess', { guess: `the ${word}` });
  await send(ravi, 'guess', { guess: ` ${word!.toUpperCase()}` });
  // Ravi is the only guesser, so his right guess ends the turn at once, and the word may be shown
  // in the state.
  expect(heard.splice(0)).toMatchObject([
    { type: 'DRAW_GUESS_CHAT', payload: { text: 'quite another thing' } },
    { type: 'DRAW_GUESS_RESULT', payload: { isClose: true, isCorrect: false } },
    { type: 'DRAW_GUESS_RESULT', payload: { isCorrect: true, scoreEarned: expect.any(Number) } },
    { type: 'DRAW_STATE', payload: { status: 'turn_end', turn: { word } } },
  ]);
  expect(leaks).toEqual([]);

  // Nobody draws for the rest of the match, so Ravi wins with the points for his guess.
  const before = walletOf(world, ravi.userId).goldCoins;
  // The limit of 700 seconds keeps a match that never ends from blocking the test. The next check
  // fails then.
  for (let second = 0; second < 700 && table.status === 'active'; second++)
    world.clock.set(world.now() + 1_000);
  expect(table.status).toBe('finished');
  // The winner gets both entry fees less 5 %.
  expect(walletOf(world, ravi.userId).goldCoins).toBe(before + 190);
  expect((await stateOf(asha)).players).toMatchObject([{ payoutCoins: 0 }, { payoutCoins: 190 }]);

  expect((await send(ravi, 'start')).status).toBe(403);
  takeTypes();
  // The match is finished, so the same call now opens the table for another game instead of
  // starting a turn.
  await send(asha, 'start');
  expect(heard.at(-1)).toMatchObject({ type: 'DRAW_STATE', payload: { status: 'waiting' } });
  // Only the host stays seated. Ravi has to join again, and is charged only then: 190 less the fee
  // of 100 leaves him 90 above `before`.
  expect((await stateOf(ravi)).players).toMatchObject([{ userId: asha.userId, score: 0 }]);
  expect(walletOf(world, ravi.userId).goldCoins).toBe(before + 190);
  expect((await send(asha, 'start')).body.code).toBe('NEED_MORE_PLAYERS');
  await send(ravi, 'join');
  expect(walletOf(world, ravi.userId).goldCoins).toBe(before + 90);
  await send(asha, 'start');
  expect((await stateOf(ravi)).status).toBe('word_choice');
  // Leaving a running match for two leaves one player, who wins at once.
  await send(ravi, 'leave');
  expect(table.result?.winnerUserIds).toEqual([asha.userId]);
});

// Skipping is tried by the artist too early, by the artist at the right time, and by the host as a
// guesser.
test('lets nobody end a turn early to keep others from guessing', async () => {
  const people = await Promise.all(['asha', 'ravi', 'meera'].map((name) => signedIn(sandbox, name)));
  const [asha, ravi, meera] = people as [(typeof people)[0], (typeof people)[0], (typeof people)[0]];
  const world = sandbox.world();
  const { matchId } = (await asha.call<{ matchId: string }>('POST', `${BASE}/create`, { maxPlayers: 3 }))
    .body;
  const send = async (user: typeof asha, path: string, body?: object) =>
    (await user.call('POST', `${BASE}/${matchId}/${path}`, body)).status;
  await send(ravi, 'join');
  await send(meera, 'join');
  await send(asha, 'start');
  const table = tableById<DrawGame>(world, matchId);
  const advance = (ms: number) => world.clock.set(world.now() + ms);

  // The artist must draw something, and give the others enough time.
  expect(await send(asha, 'skip')).toBe(409);
  await send(asha, 'choose-word', { wordIndex: 0 });
  // 31 seconds are enough time, so the refusal that follows is due to the empty canvas alone. One
  // stroke later the same call succeeds.
  advance(31_000);
  expect(await send(asha, 'skip')).toBe(409);
  await send(asha, 'stroke', { id: 'one:0', ...STROKE });
  expect(await send(asha, 'skip')).toBe(204);
  // Lets the pause after the turn pass, so that Ravi becomes the artist.
  advance(5_000);
  await send(ravi, 'choose-word', { wordIndex: 0 });
  await send(ravi, 'stroke', { id: 'two:0', ...STROKE });
  // The reverse of the first case: something is drawn, but hardly any time has passed.
  expect(await send(ravi, 'skip')).toBe(409);
  // The host has guessed the word, and must not end the turn while Meera is still guessing.
  await send(asha, 'guess', { guess: table.state!.word! });
  expect(await send(asha, 'skip')).toBe(409);
  // Now both guessers have the word, which ends the turn without a skip.
  await send(meera, 'guess', { guess: table.state!.word! });
  advance(5_000);
  // In the next turn, nobody has guessed yet.
  expect(await send(asha, 'skip')).toBe(204);
});

test('lets simulated people draw, and guess the word', async () => {
  const asha = await signedIn(sandbox, 'asha');
  const world = sandbox.world();
  const { matchId } = (await asha.call<{ matchId: string }>('POST', `${BASE}/create`, { maxPlayers: 3 }))
    .body;
  const table = tableById<DrawGame>(world, matchId);
  // Fills the free seats with simulated people: of three seats, Asha has one, so two guests are
  // expected.
  await asha.call('POST', '/sandbox/tables', { user: 'asha' });
  const guests = table.players.map(({ userId }) => userId).filter((id) => id !== asha.userId);
  expect(guests).toHaveLength(2);
  await asha.call('POST', `${BASE}/${matchId}/start`);

  const drawn = new Set<string>();
  const found = new Set<string>();
  for (let second = 0; second < 900 && table.status === 'active'; second++) {
    const { artist, status, canvasSeq, guessed } = table.state!;
    // Asha's turns need a mark from the test, since nobody draws for her. Checking for 0 limits
    // this to one stroke a turn.
    if (artist === asha.userId && status === 'drawing' && canvasSeq === 0)
      await asha.call('POST', `${BASE}/${matchId}/stroke`, { id: 'mine:0', ...STROKE });
    // More than ten steps show a real drawing. Asha's single stroke never gets that far, so only
    // guests should end up in this set.
    if (canvasSeq > 10) drawn.add(artist);
    // The list belongs to the current turn, so the names are gathered over the whole match.
    for (const userId of guessed) found.add(userId);
    // Four steps of 250 ms make one second. The simulated people get finer steps this way, while
    // the loop still counts in seconds.
    for (let part = 0; part < 4; part++) world.clock.set(world.now() + 250);
  }
  expect(table.status).toBe('finished');
  expect([...drawn].sort()).toEqual(guests.sort());
  // Asha never guesses here, so the two are the guests.
  expect(found.size).toBe(2);
});
