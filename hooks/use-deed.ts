import { type DeedEnd, perform } from '@/lib/perform';
import { useOneAtATime } from './use-one-at-a-time';

/**
 * What a button does. It runs once at a time, its end is told truly, and whatever it changes is loaded again, before the
 * button works again. `run` gives whether it worked; undefined when another one was running.
 */
export function useDeed<Args extends unknown[], Answer>(
  act: (...args: Args) => Promise<Answer>,
  end: DeedEnd<Args, Answer>,
) {
  const { busy, run } = useOneAtATime();
  return { busy, run: (...args: Args) => run(() => perform(act, end, ...args)) };
}
