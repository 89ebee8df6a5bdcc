// A value that a screen loads again and again, in whatever order the answers come.
import { useCallback, useRef, useState } from 'react';

/** Only the answer to the latest load counts; a failed one changes nothing. */
export function useLoaded<Value>(initial: Value) {
  const [value, setValue] = useState(initial);
  const [isLoading, setLoading] = useState(false);
  const latest = useRef(0);
  /** Gives what went wrong, when that load still counted. */
  const load = useCallback(async (ask: () => Promise<(before: Value) => Value>): Promise<unknown> => {
    latest.current += 1;
    const own = latest.current;
    setLoading(true);
    try {
      const change = await ask();
      if (own === latest.current) setValue(change);
    } catch (error) {
      if (own === latest.current) return error;
    } finally {
      if (own === latest.current) setLoading(false);
    }
  }, []);
  return { value, isLoading, load };
}
