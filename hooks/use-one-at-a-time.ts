import { useRef, useState } from 'react';

/** Runs one action at a time and ignores further presses. In a list, pass the row as `thing`. */
export function useOneAtATime() {
  const [underWay, setUnderWay] = useState<readonly unknown[]>([]);
  const running = useRef(new Set<unknown>());

  /** Resolves to the action's result, or to undefined if one was already running. */
  const run = async <T>(action: () => Promise<T>, thing?: unknown): Promise<T | undefined> => {
    // A ref, because the state of the last render is too old to stop a quick second press.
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
