// A quiz as its screen shows it. What comes over the network, what the user does and the passing of time change it.
import type {
  TriviaAnswer,
  TriviaEnd,
  TriviaQuestion,
  TriviaReveal,
  TriviaRound,
} from '@/shared/wire/party-games';

/** For a question that does not say how long it is open. */
export const QUESTION_SECONDS = 15;

export interface Trivia {
  round: TriviaRound | null;
  question: TriviaQuestion | null;
  /** Whole seconds to answer the question. */
  countdown: number;
  /** The place of the chosen option. */
  pick: number | null;
  reveal: TriviaReveal | null;
  isCorrect: boolean;
  end: TriviaEnd | null;
}

export const NO_TRIVIA: Trivia = {
  round: null,
  question: null,
  countdown: QUESTION_SECONDS,
  pick: null,
  reveal: null,
  isCorrect: false,
  end: null,
};

const secondsTo = ({ deadline }: TriviaQuestion, now: number): number | null =>
  deadline ? Math.max(0, Math.round((new Date(deadline).getTime() - now) / 1_000)) : null;

const asked = (state: Trivia, question: TriviaQuestion, now: number): Trivia => ({
  ...state,
  question,
  countdown: secondsTo(question, now) ?? QUESTION_SECONDS,
  pick: null,
  reveal: null,
  isCorrect: false,
});

/** A question names its round; the held one stands in where it does not. */
export const roundIdOf = ({ round, question }: Trivia): string | undefined =>
  question?.roundId ?? round?._id ?? round?.id;

/** What a start was answered with, or what was going on in the room already. */
export function entered(state: Trivia, answer: TriviaAnswer, now: number): Trivia {
  const { round = answer, question } = answer;
  const next = { ...state, round, end: null };
  return question ? asked(next, question, now) : next;
}

export function questionCame(state: Trivia, question: TriviaQuestion, now: number): Trivia {
  const { roundId } = question;
  const isOther = roundId !== undefined && roundId !== (state.round?._id ?? state.round?.id);
  return asked(isOther ? { ...state, round: { _id: roundId, id: roundId } } : state, question, now);
}

export function revealCame(state: Trivia, reveal: TriviaReveal): Trivia {
  const isCorrect = state.pick !== null && reveal.options[state.pick] === reveal.correctText;
  return { ...state, reveal, isCorrect };
}

/** A second later. */
export function ticked(state: Trivia, now: number): Trivia {
  const { question, countdown } = state;
  const left = (question && secondsTo(question, now)) ?? Math.max(0, countdown - 1);
  return left === countdown ? state : { ...state, countdown: left };
}
