import { useRef, useState } from 'react';

/**
 * Runs one action at a time: button and keyboard alike do nothing while one runs. In a list each `thing` has its own turn.
 */
export function useOneAtATime() {
  const [underWay, setUnderWay] = useState<readonly unknown[]>([]);
  const running = useRef(new Set<unknown>());

  /** Gives what the action gives; undefined when another one was running. */
  const run = async <T>(action: () => Promise<T>, thing?: unknown): Promise<T | undefined> => {
    // The state of the last render is too old to stop a second press.
    if (running.current.has(thing)) return undefined;
    running.current.add(thing);
    setUnderWay([...running.current]);
    return action().finally(() => {
      running.current.delete(thing);
      setUnderWay([...running.current]);
    });
  };
  return { busy: underWay.length > 0, isBusy: (thing: unknown) => underWay.includes(thing), run };
}
