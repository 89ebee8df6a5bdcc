import { useEffect, useEffectEvent } from 'react';

/** Ends an effect whose player never reports: nothing may hold up the next one. */
export function useLatestEnd(onEnd: () => void, afterMs: number): void {
  const end = useEffectEvent(onEnd);
  useEffect(() => {
    const timer = setTimeout(() => end(), afterMs);
    return () => clearTimeout(timer);
  }, [afterMs]);
}
