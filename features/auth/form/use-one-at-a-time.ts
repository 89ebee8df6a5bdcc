import { useRef, useState } from 'react';

/** Runs one action of a form at a time: button and keyboard alike do nothing while one runs. */
export function useOneAtATime() {
  const [busy, setBusy] = useState(false);
  const running = useRef(false);

  const run = async (action: () => Promise<void>) => {
    // The state of the last render is too old to stop a second press.
    if (running.current) return;
    running.current = true;
    setBusy(true);
    await action().finally(() => {
      running.current = false;
      setBusy(false);
    });
  };
  return { busy, run };
}
