// Runs something that changes data: reports a failure, and reloads the queries that show the result.
import type { QueryKey } from '@tanstack/react-query';
import { reportClientError } from '../client-errors';
import { refreshAll } from '../query-client';
import { sleep } from '../time/sleep';
import { isOutcomeUnknown, showOutcome } from './server-error';

type ValueOrFunction<Args extends unknown[], Value> = Value | ((...args: Args) => Value);

export interface PerformOptions<Args extends unknown[], Answer> {
  /** The queries to load again. */
  changes: ValueOrFunction<Args, readonly QueryKey[]>;
  /** The failure dialog's title, and its text if the server sent none; or a function that reports the failure. */
  failure: [title: string, otherwise?: string] | ((error: unknown, ...args: Args) => void);
  /** Shows the result before the server responds. Returns a function that undoes this if the server refuses. */
  optimisticUpdate?: (...args: Args) => () => void;
  /** Runs after success, before the queries are loaded again. */
  onDone?: (answer: Answer, ...args: Args) => void;
  /** `onDone` shows the result, so the queries are loaded again only after a failure. */
  isShownByOnDone?: boolean;
}

/** How long a button stays busy while the queries load. */
const PATIENCE_MS = 3_000;

const refreshSoon = (keys: readonly QueryKey[]) => Promise.race([refreshAll(keys), sleep(PATIENCE_MS)]);

/** Runs `act`, reports a failure, and waits a moment for the reloaded queries. Resolves to whether `act` succeeded. */
export async function perform<Args extends unknown[], Answer>(
  act: (...args: Args) => Promise<Answer>,
  { changes, failure, optimisticUpdate, onDone, isShownByOnDone = false }: PerformOptions<Args, Answer>,
  ...args: Args
): Promise<boolean> {
  const keys = typeof changes === 'function' ? changes(...args) : changes;
  const undo = optimisticUpdate?.(...args);
  let answer: Answer;
  try {
    answer = await act(...args);
  } catch (error) {
    if (!isOutcomeUnknown(error)) undo?.();
    if (typeof failure === 'function') failure(error, ...args);
    else showOutcome(error, ...failure);
    // A refusal often means that the screen was out of date.
    await refreshSoon(keys);
    return false;
  }
  try {
    // A response may have no content. Then `onDone` gets one without fields.
    onDone?.(answer ?? ({} as Answer), ...args);
  } catch (fault) {
    // The deed itself has succeeded.
    reportClientError(fault, 'onDone');
  }
  if (!isShownByOnDone) await refreshSoon(keys);
  return true;
}
