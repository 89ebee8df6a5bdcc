// How whatever changes something ends for its user: told as it is, and shown by what it changes.
import type { QueryKey } from '@tanstack/react-query';
import { reportClientError } from '../client-errors';
import { refreshAll } from '../query-client';
import { sleep } from '../time/sleep';
import { isOpenQuestion, showOutcome } from './server-error';

type Several<Args extends unknown[], Value> = Value | ((...args: Args) => Value);

export interface DeedEnd<Args extends unknown[], Answer> {
  /** Keys of whatever shows the outcome. */
  changes: Several<Args, readonly QueryKey[]>;
  /** Title of the dialog that tells of a failure, and its text where nobody has said anything readable; or another way to tell. */
  failure: [title: string, otherwise?: string] | ((error: unknown, ...args: Args) => void);
  /** Shows the outcome at once, and gives what takes it back after a refusal. Without an answer it stands until it's known. */
  foresee?: (...args: Args) => () => void;
  /** After success, before the keys are loaded again. */
  onDone?: (answer: Answer, ...args: Args) => void;
  /** The answer says how things stand now: only without one the keys have to be loaded again. */
  isToldByAnswer?: boolean;
}

/** So long a pressed button may wait for its own truth. */
const PATIENCE_MS = 3_000;

const refreshSoon = (keys: readonly QueryKey[]) => Promise.race([refreshAll(keys), sleep(PATIENCE_MS)]);

/** Does something, tells how it ended, and waits a little for what it changes. Gives whether it worked; never fails. */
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
    // Also after a refusal: often the screen was older than the truth.
    await refreshSoon(keys);
    return false;
  }
  try {
    onDone?.(answer, ...args);
  } catch (fault) {
    // It was done all the same.
    reportClientError(fault, 'onDone');
  }
  if (!isToldByAnswer) await refreshSoon(keys);
  return true;
}
