import { useRef, useState } from 'react';

/** Runs one action at a time: button and keyboard alike do nothing while one runs. */
export function useOneAtATime() {
  const [busy, setBusy] = useState(false);
  const running = useRef(false);

  /** Gives what the action gives; undefined when another one was running. */
  const run = async <T>(action: () => Promise<T>): Promise<T | undefined> => {
    // The state of the last render is too old to stop a second press.
    if (running.current) return undefined;
    running.current = true;
    setBusy(true);
    return action().finally(() => {
      running.current = false;
      setBusy(false);
    });
  };
  return { busy, run };
}
