// The quiz: ten questions for a room or for one player. Each has a time limit. Then the right answer is shown for a
// moment.
import { randomUUID } from 'node:crypto';
import { TRIVIA } from '@/shared/table-payouts';
import type { TriviaCategory, TriviaQuestion, TriviaResponse } from '@/shared/wire/party-games';
import { refuse } from '../http/refusal';
import { dateKey } from './calendar';
import { seenIn } from './ghosts';
import { notify } from './notifications';
import { roomOf } from './people';
import type { Person, Room } from './records';
import { inviteToGame } from './room-chat';
import { onRoom, tell } from './room-happenings';
import { noteTable } from './room-tables';
import { playerOf } from './table-matches';
import { QUESTIONS, type QuizQuestion } from './trivia-questions';
import { pay, tellBalance } from './wallets';
import { type World, worldState } from './world';

const ANSWER_MS = TRIVIA.answerSeconds * 1_000;
const REVEAL_MS = 4_000;
/** Points for a right answer. A fast one gets up to twice as many. */
const POINTS = 100;
const MAX_GOLD_A_DAY = 100_000;

interface Score {
  points: number;
  correct: number;
}

interface Round {
  id: string;
  /** Null for a player alone. */
  room: Room | null;
  starter: Person;
  questions: QuizQuestion[];
  index: number;
  deadline: number;
  /** True while the current question can be answered. */
  isOpen: boolean;
  /** Who has answered the current question. */
  answered: Set<string>;
  scores: Map<string, Score>;
  /** Cancels the timer of the next step. */
  cancel: () => void;
}

const rounds = worldState(() => new Map<string, Round>());
const earnedToday = worldState(() => ({ date: '', gold: new Map<string, number>() }));

const triviaIn = (world: World, room: Room): Round | undefined =>
  [...rounds(world).values()].find((round) => round.room === room);

const soloOf = (world: World, userId: string): Round | undefined =>
  [...rounds(world).values()].find((round) => !round.room && round.starter.id === userId);

function questionOf({ id, questions, index, deadline }: Round): TriviaQuestion {
  const { text, options, category, difficulty } = questions[index]!;
  return { roundId: id, questionIndex: index, text, options, category, difficulty, deadline };
}

const responseOf = (round: Round): TriviaResponse => ({
  round: { _id: round.id, id: round.id },
  question: questionOf(round),
});

/** Sends an event to all players. */
function publish(world: World, { room, starter }: Round, type: string, payload: Record<string, unknown>) {
  if (room) for (const userId of room.occupants) world.pushInRoom(room.id, userId, { type, payload });
  else world.pushToUser(starter.id, { type, payload });
}

/** The question bank has the right option first, but the round's options are shuffled. */
const rightOption = ({ questions, index }: Round) =>
  QUESTIONS.find(({ text }) => text === questions[index]!.text)!.options[0];

/** Updates the quiz in the room's list of games. "cancelled" removes it. */
function noteInRoom(
  world: World,
  { id, room, starter, scores }: Round,
  status: 'active' | 'cancelled',
): void {
  if (!room) return;
  const game = { matchId: id, gameType: 'trivia', status, players: [playerOf(starter)] };
  noteTable(world, room, {
    ...game,
    maxPlayers: seenIn(world, room.occupants).length,
    // Clients show this number with a running game. Here it counts those who have answered.
    spectatorCount: scores.size,
  });
}

function ask(world: World, round: Round, index: number): void {
  const deadline = world.now() + ANSWER_MS;
  Object.assign(round, { index, deadline, isOpen: true, answered: new Set() });
  round.cancel = world.clock.after(ANSWER_MS, () => reveal(world, round));
  noteInRoom(world, round, 'active');
}

function reveal(world: World, round: Round): void {
  round.cancel();
  round.isOpen = false;
  const payload = { correctText: rightOption(round), options: questionOf(round).options };
  publish(world, round, 'TRIVIA_REVEAL', payload);
  round.cancel = world.clock.after(REVEAL_MS, () => {
    if (round.index + 1 === round.questions.length) return finish(world, round);
    ask(world, round, round.index + 1);
    publish(world, round, 'TRIVIA_QUESTION', { ...questionOf(round) });
  });
}

/** Pays gold up to the daily limit, and returns how much was paid. */
function reward(world: World, userId: string, gold: number): number {
  const today = earnedToday(world);
  const date = dateKey(world.now());
  if (today.date !== date) Object.assign(today, { date, gold: new Map() });
  const before = today.gold.get(userId) ?? 0;
  const paid = Math.min(gold, MAX_GOLD_A_DAY - before);
  if (paid <= 0) return 0;
  today.gold.set(userId, before + paid);
  pay(world, userId, 'goldCoins', paid, 'trivia_reward');
  return paid;
}

/** Ends a round, pays the players and returns their results. */
function payOut(world: World, round: Round) {
  stop(world, round);
  const places = [...round.scores].sort(([, a], [, b]) => b.points - a.points);
  return places.map(([userId, { points, correct }], place) => {
    const prize = round.room && points > 0 ? (TRIVIA.roomPrizes[place] ?? 0) : 0;
    const coinReward = reward(world, userId, correct * TRIVIA.goldPerAnswer + prize);
    const room = round.room ?? roomOf(world, userId);
    const player = world.people.get(userId);
    if (room && player) tell('played', world, room, player);
    return { userId, score: points, correctCount: correct, coinReward };
  });
}

const finish = (world: World, round: Round): void =>
  publish(world, round, 'TRIVIA_END', { rankings: payOut(world, round) });

function stop(world: World, round: Round): void {
  round.cancel();
  rounds(world).delete(round.id);
  noteInRoom(world, round, 'cancelled');
}

export function startTrivia(world: World, starter: Person, room: Room | null, category: TriviaCategory) {
  if (room && triviaIn(world, room))
    throw refuse(409, 'ROUND_RUNNING', 'A quiz is already running in this room.');
  // End the quizzes that people in the room play alone, so that nobody has two at once.
  for (const userId of room?.occupants ?? [starter.id]) {
    const alone = soloOf(world, userId);
    if (!alone) continue;
    // Pay without sending the result, which clients would show above the new question.
    payOut(world, alone);
    tellBalance(world, userId);
    if (userId === starter.id) continue;
    notify(world, userId, {
      category: 'game',
      title: 'Solo Challenge',
      body: 'The room’s quiz has taken its place. Your right answers are paid.',
    });
  }
  const id = randomUUID();
  const random = world.random(`trivia:${id}`);
  const fitting = QUESTIONS.filter((question) => category === 'all' || question.category === category);
  const questions = random
    .shuffled(fitting)
    .slice(0, TRIVIA.questions)
    .map((question) => ({
      ...question,
      options: random.shuffled(question.options) as QuizQuestion['options'],
    }));
  const round: Round = {
    id,
    room,
    starter,
    questions,
    index: 0,
    deadline: 0,
    isOpen: false,
    answered: new Set(),
    scores: new Map(room ? [] : [[starter.id, { points: 0, correct: 0 }]]),
    cancel() {},
  };
  rounds(world).set(id, round);
  ask(world, round, 0);
  if (room) {
    for (const userId of room.occupants)
      if (userId !== starter.id)
        world.pushInRoom(room.id, userId, { type: 'TRIVIA_QUESTION', payload: { ...questionOf(round) } });
    const { length } = seenIn(world, room.occupants);
    inviteToGame(world, room, starter, { gameType: 'trivia', matchId: id, maxPlayers: Math.max(2, length) });
  }
  return responseOf(round);
}

export function activeTrivia(world: World, room: Room): TriviaResponse {
  const round = triviaIn(world, room);
  return round ? responseOf(round) : {};
}

export function answerTrivia(world: World, user: Person, roundId: string, index: number, choice: number) {
  const round = rounds(world).get(roundId);
  const mayPlay = round?.room ? round.room.occupants.has(user.id) : round?.starter === user;
  if (!round || !mayPlay) throw refuse(404, 'NOT_FOUND', 'This quiz is over.');
  if (!round.isOpen || index !== round.index)
    throw refuse(409, 'QUESTION_CLOSED', 'Time is up for this question.');
  const chosen = round.questions[index]!.options[choice];
  if (chosen === undefined) throw refuse(400, 'INVALID_INPUT', 'Choose one of the options.');
  if (round.answered.has(user.id)) throw refuse(409, 'ALREADY_ANSWERED', 'You have answered this question.');
  round.answered.add(user.id);
  const { points, correct } = round.scores.get(user.id) ?? { points: 0, correct: 0 };
  const isRight = chosen === rightOption(round);
  const speed = Math.round((POINTS * (round.deadline - world.now())) / ANSWER_MS);
  round.scores.set(user.id, {
    points: points + (isRight ? POINTS + speed : 0),
    correct: correct + Number(isRight),
  });
  // A player alone needn't wait for the end of the time.
  if (!round.room) reveal(world, round);
}

/** Lets a simulated guest answer, rightly if `knowsAnswer`. */
export function guessTrivia(world: World, room: Room, guests: Person[], knowsAnswer: boolean): void {
  const round = triviaIn(world, room);
  const guest = guests.find(({ id }) => !round?.answered.has(id));
  if (!round?.isOpen || !guest) return;
  const { options } = round.questions[round.index]!;
  const right = options.indexOf(rightOption(round));
  answerTrivia(world, guest, round.id, round.index, knowsAnswer ? right : (right + 1) % options.length);
}

onRoom('left', (world, room) => {
  const round = triviaIn(world, room);
  if (round && room.occupants.size === 0) stop(world, round);
});
