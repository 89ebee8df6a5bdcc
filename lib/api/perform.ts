// Runs something that changes data: reports a failure, and reloads the queries that show the result.
import type { QueryKey } from '@tanstack/react-query';
import { reportClientError } from '../client-errors';
import { refreshAll } from '../query-client';
import { sleep } from '../time/sleep';
import { isOpenQuestion, showOutcome } from './server-error';

type Several<Args extends unknown[], Value> = Value | ((...args: Args) => Value);

export interface DeedEnd<Args extends unknown[], Answer> {
  /** The queries to load again. */
  changes: Several<Args, readonly QueryKey[]>;
  /** The failure dialog's title, and its text if the server sent none; or a function that reports the failure. */
  failure: [title: string, otherwise?: string] | ((error: unknown, ...args: Args) => void);
  /** Optimistic update: shows the result early. Returns a function that undoes this if the server refuses. */
  foresee?: (...args: Args) => () => void;
  /** Runs after success, before the queries are loaded again. */
  onDone?: (answer: Answer, ...args: Args) => void;
  /** The answer holds the new state, so that the queries are loaded again only after a failure. */
  isToldByAnswer?: boolean;
}

/** How long a button stays busy while the queries load. */
const PATIENCE_MS = 3_000;

const refreshSoon = (keys: readonly QueryKey[]) => Promise.race([refreshAll(keys), sleep(PATIENCE_MS)]);

/** Runs `act`, reports a failure, and waits a moment for the reloaded queries. Gives whether it succeeded; never rejects. */
export async function perform<Args extends unknown[], Answer>(
  act: (...args: Args) => Promise<Answer>,
  { changes, failure, foresee, onDone, isToldByAnswer = false }: DeedEnd<Args, Answer>,
  ...args: Args
): Promise<boolean> {
  const keys = typeof changes === 'function' ? changes(...args) : changes;
  const takeBack = foresee?.(...args);
  let answer: Answer;
  try {
    answer = await act(...args);
  } catch (error) {
    if (!isOpenQuestion(error)) takeBack?.();
    if (typeof failure === 'function') failure(error, ...args);
    else showOutcome(error, ...failure);
    // A refusal often means that the screen was out of date.
    await refreshSoon(keys);
    return false;
  }
  try {
    onDone?.(answer, ...args);
  } catch (fault) {
    // The deed itself has succeeded.
    reportClientError(fault, 'onDone');
  }
  if (!isToldByAnswer) await refreshSoon(keys);
  return true;
}
