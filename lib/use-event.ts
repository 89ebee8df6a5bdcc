import { useCallback, useInsertionEffect, useRef } from 'react';

/**
 * A function that stays the same and does what the last render would have it do. For effects and listeners, never
 * while rendering. React's own `useEffectEvent` goes on with the first render's values inside `memo`.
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
