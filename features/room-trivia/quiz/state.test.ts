/*
 * Checks the transitions of the quiz state as plain functions with the time passed in, so no
 * clock, network or React is needed. The cases build a state with `entered` or `questionCame`,
 * send it through reveals, failed answers, ticks or comparisons, and look at the resulting fields.
 * Some repeat the same steps in another order, because events can arrive late or not at all.
 */
import type { TriviaQuestion } from '@/shared/wire/party-games';
import {
  answerFailed,
  compared,
  entered,
  NO_TRIVIA,
  questionCame,
  revealCame,
  roundIdOf,
  ticked,
} from './state';

const NOON = Date.parse('2026-01-05T12:00:00Z');
const ask = (roundId: string, more: Partial<TriviaQuestion> = {}): TriviaQuestion => ({
  roundId,
  text: '?',
  options: ['a', 'b'],
  ...more,
});

it('uses the round of the question, even if another one was running', () => {
  const solo = entered(NO_TRIVIA, { round: { id: 'solo' }, question: ask('solo') }, NOON);
  const room = questionCame({ ...solo, pick: 1 }, ask('room'), NOON);
  expect(roundIdOf(room)).toBe('room');
  expect(room).toMatchObject({ pick: null, round: { id: 'room' } });
  // The response itself may be the round, and its question may not name one.
  expect(roundIdOf(entered(NO_TRIVIA, { _id: 'bare', question: { text: '?', options: [] } }, NOON))).toBe(
    'bare',
  );
});

it('replaces the ranking of the last round when the next one begins', () => {
  // This `end` is an ordinary object and not `ASSUMED_END`, so a question of the same round keeps
  // it and only another round id clears it.
  const ended = { ...entered(NO_TRIVIA, { round: { id: 'first' } }, NOON), end: { rankings: [] } };
  expect(questionCame(ended, ask('first'), NOON).end).not.toBeNull();
  expect(questionCame(ended, ask('second'), NOON).end).toBeNull();
});

// 20,400 ms round to 20, and a second later 19,400 ms round to 19. A passed deadline is held at 0.
// Without one, the count starts at `QUESTION_SECONDS`, and `ticked` subtracts one.
it.each([
  ['until its deadline', { deadline: NOON + 20_400 }, 20, 19],
  ['whose deadline has passed', { deadline: NOON - 5_000 }, 0, 0],
  ['without a deadline', {}, 15, 14],
])('counts down for a question %s', (_, question, first, second) => {
  const state = questionCame(NO_TRIVIA, ask('r', question), NOON);
  expect([state.countdown, ticked(state, NOON + 1_000).countdown]).toEqual([first, second]);
});

it.each([
  [1, true],
  [0, false],
  [null, false],
])('judges the picked option %s: correct = %s', (pick, isCorrect) => {
  const state = { ...questionCame(NO_TRIVIA, ask('r'), NOON), pick };
  expect(revealCame(state, { correctText: 'b', options: ['a', 'b'] }).isCorrect).toBe(isCorrect);
});

it('never shows an answer as correct if sending it failed, and forgets the error with the next question', () => {
  // `answerFailed` compares questions by identity, so this same object is passed throughout.
  // `next` gets a new object with equal fields, and the late failure must leave that one alone.
  const question = ask('r');
  const picked = { ...questionCame(NO_TRIVIA, question, NOON), pick: 1 };
  const reveal = { correctText: 'b', options: ['a', 'b'] };
  const early = revealCame(answerFailed(picked, question, 'Offline'), reveal);
  const late = answerFailed(revealCame(picked, reveal), question, 'Offline');
  for (const state of [early, late])
    expect(state).toMatchObject({ isCorrect: false, answerError: 'Offline' });
  const next = questionCame(late, ask('r'), NOON);
  expect(answerFailed(next, question, 'Offline').answerError).toBeNull();
});

it('finds the next question, or the end of the round, if its event was lost', () => {
  const response = (text: string) => ({ round: { id: 'r' }, question: ask('r', { text }) });
  // The time ends after 15 seconds, and `LATE_MS` adds 10. At 16 seconds only a different question
  // replaces the state; at 30, an empty response counts as the end.
  const held = { ...entered(NO_TRIVIA, response('9?'), NOON), pick: 1 };
  const after = (seconds: number, text?: string) =>
    compared(held, text ? response(text) : {}, NOON + seconds * 1_000);
  // The user can still answer, or the answer is about to be revealed.
  for (const state of [after(10, '8?'), after(16, '9?'), after(16)]) expect(state).toBe(held);
  expect(after(16, '10?')).toMatchObject({ question: { text: '10?' }, pick: null, end: null });
  const assumed = after(30);
  expect(assumed.end).toEqual({ rankings: [] });
  // The events were only delayed, and the round goes on.
  expect(questionCame(assumed, ask('r'), NOON).end).toBeNull();
});
