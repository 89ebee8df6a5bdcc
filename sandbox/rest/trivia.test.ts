/** @jest-environment node */
import type { TriviaEnd, TriviaQuestion, TriviaResponse, TriviaReveal } from '@/shared/wire/party-games';
import type { RoomGame } from '@/shared/wire/table-games';
import { createSandbox, type Sandbox } from '../server';
import { caller, signedIn } from '../test-client';
import { QUESTIONS } from '../world/trivia-questions';

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await createSandbox();
});
afterAll(() => sandbox.close());

it('asks a room ten questions, accepts one answer for each, and pays by rank', async () => {
  const world = 'trivia';
  const anybody = caller(sandbox, world);
  const { body } = await anybody.call('POST', '/sandbox/worlds', { name: world, scenario: 'quiet' });
  const roomId = body.rooms['Sunset Lounge'] as string;
  const advance = (advanceMs: number) => anybody.call('POST', '/sandbox/clock', { advanceMs });
  const asha = await signedIn(sandbox, 'asha', world);
  const ravi = await signedIn(sandbox, 'ravi', world);
  const sockets = await Promise.all([asha, ravi].map((person) => person.socket(`/ws/rooms/${roomId}`)));
  for (const socket of sockets) {
    socket.send({ type: 'PING' });
    await socket.next('PONG');
  }
  const ravisSocket = sockets[1]!;
  const gold = async () => (await asha.call('GET', '/me/wallet')).body.goldCoins as number;

  expect((await ravi.call('POST', '/games/trivia/room/start', { roomId })).status).toBe(403);
  const before = await gold();
  const started = await asha.call<TriviaResponse>('POST', '/games/trivia/room/start', {
    roomId,
    category: 'geo',
  });
  expect((await asha.call('POST', '/games/trivia/room/start', { roomId })).body.code).toBe('ROUND_RUNNING');
  const roundId = started.body.round!.id!;
  const listed = async () =>
    (await ravi.call<{ games: RoomGame[] }>('GET', `/rooms/${roomId}/games`)).body.games;
  expect(await listed()).toMatchObject([{ matchId: roundId, gameType: 'trivia', status: 'active' }]);

  for (let index = 0; index < 10; index++) {
    const { payload: question } = await ravisSocket.next<TriviaQuestion>('TRIVIA_QUESTION');
    const right = QUESTIONS.find(({ text }) => text === question!.text)!.options[0];
    const answer = (person: typeof asha, choice: number) =>
      person.call('POST', `/games/trivia/${roundId}/answer`, {
        questionIndex: index,
        chosenDisplayIndex: choice,
      });
    const place = question!.options.indexOf(right);
    expect((await answer(asha, place)).status).toBe(200);
    expect((await answer(asha, place)).body.code).toBe('ALREADY_ANSWERED');
    await answer(ravi, (place + 1) % 4);
    await advance(15_000);
    expect((await ravisSocket.next<TriviaReveal>('TRIVIA_REVEAL')).payload!.correctText).toBe(right);
    expect((await answer(ravi, place)).body.code).toBe('QUESTION_CLOSED');
    await advance(4_000);
  }
  const { rankings } = (await ravisSocket.next<TriviaEnd>('TRIVIA_END')).payload!;
  expect(rankings).toMatchObject([
    { userId: asha.userId, correctCount: 10, coinReward: 7_000 },
    { userId: ravi.userId, correctCount: 0, score: 0, coinReward: 0 },
  ]);
  expect(await gold()).toBe(before + 7_000);
  expect(await listed()).toEqual([]);
  for (const socket of sockets) socket.close();
});

it('ends and pays out the solo quizzes of people whose room starts a quiz', async () => {
  const world = 'alone';
  const anybody = caller(sandbox, world);
  const { body } = await anybody.call('POST', '/sandbox/worlds', { name: world, scenario: 'quiet' });
  const roomId = body.rooms['Sunset Lounge'] as string;
  const [asha, ravi] = [await signedIn(sandbox, 'asha', world), await signedIn(sandbox, 'ravi', world)];
  for (const person of [asha, ravi]) {
    const room = await person.socket(`/ws/rooms/${roomId}`);
    room.send({ type: 'PING' });
    await room.next('PONG');
  }
  const gold = async () => (await ravi.call('GET', '/me/wallet')).body.goldCoins as number;
  const before = await gold();
  const { round, question } = (await ravi.call<TriviaResponse>('POST', '/games/trivia/solo/start', {})).body;
  const right = QUESTIONS.find(({ text }) => text === question!.text)!.options[0];
  const chosenDisplayIndex = question!.options.indexOf(right);
  await ravi.call('POST', `/games/trivia/${round!.id}/answer`, { questionIndex: 0, chosenDisplayIndex });
  const me = await ravi.socket('/ws/me');
  expect((await asha.call('POST', '/games/trivia/room/start', { roomId })).status).toBe(200);
  expect(await gold()).toBeGreaterThan(before);
  // No result of the old quiz is sent, because it would hide the first question of the new one.
  await me.next('NOTIFICATION_CREATED');
  expect(me.waiting()).not.toContain('TRIVIA_END');
});
