import { useEffect, useRef } from 'react';
import { forgetLost } from '@/lib/api/once';
import { type PerformOptions, perform } from '@/lib/api/perform';
import { useOneAtATime } from './use-one-at-a-time';

export interface DeedOptions<Args extends unknown[], Answer> extends PerformOptions<Args, Answer> {
  /** For lists: the row that a press is about. Rows run side by side, and `isBusy(row)` tells which are running. */
  each?: (...args: Args) => unknown;
}

/**
 * What a button does: `perform`, once at a time. `busy` lasts until the changed queries are loaded again. `run`
 * resolves as soon as the outcome is known: to whether `act` succeeded, or to undefined if it was already running.
 */
export function useDeed<Args extends unknown[], Answer>(
  act: (...args: Args) => Promise<Answer>,
  { each, ...options }: DeedOptions<Args, Answer>,
) {
  const { busy, isBusy, run } = useOneAtATime();
  // When the form closes, its lost requests are forgotten: the same request from the next form is a new one.
  const errors = useRef<unknown[]>([]);
  useEffect(() => () => errors.current.forEach(forgetLost), []);

  const actNotingErrors = (...args: Args) =>
    act(...args).catch((error: unknown) => {
      errors.current.push(error);
      throw error;
    });
  const runDeed = (...args: Args) =>
    new Promise<boolean | undefined>((resolve) => {
      const onDone = (answer: Answer, ...actArgs: Args) => {
        resolve(true);
        options.onDone?.(answer, ...actArgs);
      };
      void run(() => perform(actNotingErrors, { ...options, onDone }, ...args), each?.(...args)).then(
        resolve,
      );
    });
  return { busy, isBusy, run: runDeed };
}
