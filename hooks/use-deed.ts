import { useEffect, useRef } from 'react';
import { forgetLost } from '@/lib/api/once';
import { type DeedEnd, perform } from '@/lib/api/perform';
import { useOneAtATime } from './use-one-at-a-time';

export interface ButtonEnd<Args extends unknown[], Answer> extends DeedEnd<Args, Answer> {
  /** Of a list: what is meant of it. Whoever is quick gets two of them, and `isBusy` tells which are under way. */
  each?: (...args: Args) => unknown;
}

/**
 * What a button does. It runs once at a time, its end is told truly, and whatever it changes is loaded again, while it is
 * still busy. `run` gives whether it worked, as soon as that is known; undefined when it was running already.
 */
export function useDeed<Args extends unknown[], Answer>(
  act: (...args: Args) => Promise<Answer>,
  { each, ...end }: ButtonEnd<Args, Answer>,
) {
  const { busy, isBusy, run } = useOneAtATime();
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
