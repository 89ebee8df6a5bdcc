/*
 * Connects the pure quiz state to the server, the room's events, a timer and the haptics.
 * Responses and events go through the functions of `./state` inside updaters, which get the newest
 * state, while the rendered `state` decides about vibrations and whether an answer is allowed. If
 * an event was lost, `find` asks for the running round and `compared` catches up. A ref remembers
 * the last answered question, because that must be known before the next render.
 */
import { useEffect, useRef, useState } from 'react';
import {
  getActiveRoomTrivia,
  startRoomTrivia,
  startSoloTrivia,
  submitTriviaAnswerApi,
} from '@/features/minigames/api';
import { useGameHaptics } from '@/features/minigames/use-game-haptics';
import { keepInStep } from '@/features/table-games/keep-in-step';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { WALLET_QUERY_KEY } from '@/hooks/use-wallet';
import { getLocalizedErrorMessage } from '@/lib/api/server-error';
import { onTableGameEvent, type TableGameEvent } from '@/lib/event-buses';
import { reloadWithJitter } from '@/lib/time/run-with-jitter';
import { serverNow } from '@/lib/time/server-clock';
import { useEvent } from '@/lib/use-event';
import type { TriviaCategory, TriviaQuestion, TriviaResponse } from '@/shared/wire/party-games';
import {
  answerFailed,
  compared,
  entered,
  LATE_MS,
  NO_TRIVIA,
  questionCame,
  revealCame,
  roundIdOf,
  ticked,
} from './state';

const LANGUAGE = 'en';
/** The phone vibrates with each of these last seconds. */
const LAST_SECONDS = 5;
/** The balance is loaded within this time after the end. */
const PRIZE_MS = 3_000;

export function useTrivia(roomId: string | undefined) {
  const haptics = useGameHaptics();
  const [state, setState] = useState(NO_TRIVIA);
  const [error, setError] = useState<string | null>(null);
  const { busy: isStarting, run } = useOneAtATime();
  // Holds the question object itself. It blocks a second answer, shows whether a failure belongs
  // to the latest answer, and decides at the end whether the balance is loaded again.
  const answered = useRef<TriviaQuestion | null>(null);

  const find = useEvent(async () => {
    try {
      // A player alone has no room to ask about. `compared` then gets undefined and can only end a
      // question that is long over.
      const response = roomId ? await getActiveRoomTrivia(roomId) : undefined;
      setState((held) => compared(held, response, serverNow()));
    } catch {
      // `keepInStep` tries again if a question is late.
    }
  });
  const steps = useRef<ReturnType<typeof keepInStep>>(undefined);
  useEffect(() => {
    void find();
    steps.current = keepInStep(find);
    return () => steps.current?.end();
  }, []);
  const { question, reveal, endsAt, end } = state;
  // A question of 15 seconds gives a deadline 25 seconds after it came. Before the first question
  // and after the end there is none.
  useEffect(
    () => steps.current?.setDeadline(question && !end ? endsAt + LATE_MS : undefined),
    [question, endsAt, end],
  );

  useEffect(() => {
    // The ranking pays prizes, and the whole room hears of it at once.
    if (end && answered.current) reloadWithJitter(WALLET_QUERY_KEY, PRIZE_MS);
  }, [end]);

  const hear = useEvent(({ type, payload }: TableGameEvent) => {
    if (type === 'TRIVIA_QUESTION') setState((held) => questionCame(held, payload, serverNow()));
    if (type === 'TRIVIA_REVEAL') {
      setState((held) => revealCame(held, payload));
      // Judges the reveal a second time, on the rendered state, because an updater must stay free
      // of side effects such as vibrating. `count` does the same with `ticked`.
      if (revealCame(state, payload).isCorrect) haptics.jackpot();
      else haptics.stop();
    }
    if (type === 'TRIVIA_END') {
      setState((held) => ({ ...held, end: payload }));
      haptics.rare();
    }
  });
  useEffect(() => onTableGameEvent(hear), []);

  const count = useEvent(() => {
    const next = ticked(state, serverNow());
    setState((held) => ticked(held, serverNow()));
    if (next.countdown >= 1 && next.countdown <= LAST_SECONDS) haptics.tick();
  });
  useEffect(() => {
    // The count stops at the reveal. A new question clears `reveal` and starts a fresh interval.
    if (!question || reveal) return;
    const timer = setInterval(count, 1_000);
    return () => clearInterval(timer);
  }, [question, reveal]);

  const start = (ask: () => Promise<TriviaResponse>) =>
    void run(async () => {
      setError(null);
      haptics.tap();
      try {
        const response = await ask();
        setState((held) => entered(held, response, serverNow()));
      } catch (reason) {
        setError(getLocalizedErrorMessage(reason));
        haptics.error();
      }
    });

  const answer = (place: number) => {
    const roundId = roundIdOf(state);
    // A double tap comes before the next render, so the state alone can't prevent a second answer.
    if (state.pick !== null || answered.current === question) return;
    if (!roundId || !question || state.countdown === 0) return;
    answered.current = question;
    setState((held) => ({ ...held, pick: place }));
    setError(null);
    haptics.tap();
    // Round and question are the ones from the moment of the tap, so the answer still goes to the
    // right place if the next question comes meanwhile.
    submitTriviaAnswerApi(roundId, question.questionIndex ?? 0, place).catch((reason) => {
      const message = getLocalizedErrorMessage(reason);
      setState((held) => answerFailed(held, question, message));
      // After a timeout, the user may have answered a later question, and the message would seem to be about that one.
      if (answered.current !== question) return;
      setError(message);
      haptics.error();
    });
  };

  return {
    ...state,
    error,
    isStarting,
    haptics,
    startRoom: (category: TriviaCategory) => {
      if (roomId) start(() => startRoomTrivia(roomId, LANGUAGE, category));
    },
    startSolo: (category: TriviaCategory) => start(() => startSoloTrivia(LANGUAGE, category)),
    answer,
    // Without the reset of `answered`, the end of a later round would load the balance again even
    // if the user had only watched it.
    playAgain() {
      answered.current = null;
      setError(null);
      setState(NO_TRIVIA);
    },
  };
}

export type TriviaGame = ReturnType<typeof useTrivia>;
