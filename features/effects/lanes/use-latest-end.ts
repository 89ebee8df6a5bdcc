import { useEffect } from 'react';
import { useEvent } from '@/lib/use-event';

/** Ends an effect whose player never reports: nothing may hold up the next one. */
export function useLatestEnd(onEnd: () => void, afterMs: number): void {
  const end = useEvent(onEnd);
  useEffect(() => {
    const timer = setTimeout(() => end(), afterMs);
    return () => clearTimeout(timer);
  }, [afterMs]);
}
