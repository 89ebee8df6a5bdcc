import { useEffect, useRef } from 'react';
import { forgetLost } from '@/lib/api/once';
import { type DeedEnd, perform } from '@/lib/api/perform';
import { useOneAtATime } from './use-one-at-a-time';

export interface ButtonEnd<Args extends unknown[], Answer> extends DeedEnd<Args, Answer> {
  /** For lists: the row that a press is about. Rows run side by side, and `isBusy(row)` tells which are running. */
  each?: (...args: Args) => unknown;
}

/**
 * What a button does: `perform`, once at a time. `busy` lasts until the changed queries are loaded again. `run` resolves as
 * soon as the outcome is known: whether it succeeded, or undefined if it was already running.
 */
export function useDeed<Args extends unknown[], Answer>(
  act: (...args: Args) => Promise<Answer>,
  { each, ...end }: ButtonEnd<Args, Answer>,
) {
  const { busy, isBusy, run } = useOneAtATime();
  // When the form closes, its lost requests are forgotten: the same request from the next form is a new one.
  const errors = useRef<unknown[]>([]);
  useEffect(() => () => errors.current.forEach(forgetLost), []);

  const actHere = (...args: Args) =>
    act(...args).catch((error: unknown) => {
      errors.current.push(error);
      throw error;
    });
  const runHere = (...args: Args) =>
    new Promise<boolean | undefined>((resolve) => {
      const onDone = (answer: Answer, ...its: Args) => {
        resolve(true);
        end.onDone?.(answer, ...its);
      };
      void run(() => perform(actHere, { ...end, onDone }, ...args), each?.(...args)).then(resolve);
    });
  return { busy, isBusy, run: runHere };
}
