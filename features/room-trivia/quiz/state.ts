// The state of a quiz, and the functions that change it: for responses, events, answers and each second.
import type {
  TriviaEnd,
  TriviaQuestion,
  TriviaResponse,
  TriviaReveal,
  TriviaRound,
} from '@/shared/wire/party-games';

/** Used if the question has no deadline. */
export const QUESTION_SECONDS = 15;
/** The next question or the end follows well before this. Otherwise, the event was lost. */
export const LATE_MS = 10_000;

export interface Trivia {
  round: TriviaRound | null;
  question: TriviaQuestion | null;
  /** Seconds left to answer. */
  countdown: number;
  /** When the time to answer ends, in server time. */
  endsAt: number;
  /** Index of the chosen option. */
  pick: number | null;
  /** The message if sending the answer has failed. The server may not have counted it then. */
  answerError: string | null;
  reveal: TriviaReveal | null;
  isCorrect: boolean;
  end: TriviaEnd | null;
}

export const NO_TRIVIA: Trivia = {
  round: null,
  question: null,
  countdown: QUESTION_SECONDS,
  endsAt: 0,
  pick: null,
  answerError: null,
  reveal: null,
  isCorrect: false,
  end: null,
};

/** Shown if the next question is late. The round may still go on: a player alone can't ask the server about it. */
export const ASSUMED_END: TriviaEnd = { rankings: [] };

const secondsTo = ({ deadline }: TriviaQuestion, now: number): number | null =>
  deadline ? Math.max(0, Math.round((new Date(deadline).getTime() - now) / 1_000)) : null;

function asked(state: Trivia, question: TriviaQuestion, now: number): Trivia {
  const countdown = secondsTo(question, now) ?? QUESTION_SECONDS;
  return {
    ...state,
    question,
    countdown,
    endsAt: now + 1_000 * countdown,
    pick: null,
    answerError: null,
    reveal: null,
    isCorrect: false,
  };
}

/** The id of the question's round, or of the round in the state if the question doesn't name one. */
export const roundIdOf = ({ round, question }: Trivia): string | undefined =>
  question?.roundId ?? round?._id ?? round?.id;

/** Enters a round that was started here, or that was already running in the room. */
export function entered(state: Trivia, response: TriviaResponse, now: number): Trivia {
  const { round = response, question } = response;
  const next = { ...state, round, end: null };
  return question ? asked(next, question, now) : next;
}

/**
 * Compares the state with the room's running round, because events may have been lost. Without a running round, a
 * question whose time is long over was the last one.
 */
export function compared(state: Trivia, response: TriviaResponse | undefined, now: number): Trivia {
  const { question: held, endsAt, end } = state;
  if (end || (held && now < endsAt)) return state;
  const { round, question } = response ?? {};
  if (!round || !question) return held && now > endsAt + LATE_MS ? { ...state, end: ASSUMED_END } : state;
  const next = entered(state, { round, question }, now);
  const isSame = roundIdOf(next) === roundIdOf(state) && question.text === held?.text;
  return isSame ? state : next;
}

export function questionCame(state: Trivia, question: TriviaQuestion, now: number): Trivia {
  const { roundId } = question;
  const isOther = !!roundId && roundId !== (state.round?._id ?? state.round?.id);
  // The ranking of the last round must not cover the next one.
  const next = isOther ? { ...state, round: { _id: roundId, id: roundId }, end: null } : state;
  return asked(next.end === ASSUMED_END ? { ...next, end: null } : next, question, now);
}

export function revealCame(state: Trivia, reveal: TriviaReveal): Trivia {
  const { pick, answerError } = state;
  const isCorrect = pick !== null && !answerError && reveal.options[pick] === reveal.correctText;
  return { ...state, reveal, isCorrect };
}

/** The error may arrive after the reveal, or even after the next question. */
export const answerFailed = (state: Trivia, question: TriviaQuestion, answerError: string): Trivia =>
  state.question === question ? { ...state, answerError, isCorrect: false } : state;

/** Call it every second. */
export function ticked(state: Trivia, now: number): Trivia {
  const { question, countdown } = state;
  const left = (question && secondsTo(question, now)) ?? Math.max(0, countdown - 1);
  return left === countdown ? state : { ...state, countdown: left };
}
