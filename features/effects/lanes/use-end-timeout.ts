import { useEffect } from 'react';
import { useEvent } from '@/lib/use-event';

/** Ends an effect whose player never reports its end, which would block the queue. */
export function useEndTimeout(onEnd: () => void, afterMs: number): void {
  const end = useEvent(onEnd);
  useEffect(() => {
    const timer = setTimeout(() => end(), afterMs);
    return () => clearTimeout(timer);
  }, [afterMs]);
}
