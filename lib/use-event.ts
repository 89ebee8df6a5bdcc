import { useCallback, useInsertionEffect, useRef } from 'react';

/**
 * A function that never changes and calls the `handle` of the last render. For effects and listeners; don't
 * call it while rendering. React's own `useEffectEvent` keeps the values of the first render inside `memo`.
 */
export function useEvent<Args extends unknown[], Result>(
  handle: (...args: Args) => Result,
): (...args: Args) => Result {
  const latest = useRef(handle);
  useInsertionEffect(() => {
    latest.current = handle;
  });
  return useCallback((...args: Args) => latest.current(...args), []);
}
