import { useEffect, useRef } from 'react';
import { useEvent } from '@/lib/use-event';

/**
 * Calls `close` only while the caller is mounted. For forms that close once they are saved: by then, the user
 * may have closed this one and opened the next.
 */
export function useWhileOpen(close: () => void): () => void {
  const isOpen = useRef(false);
  useEffect(() => {
    isOpen.current = true;
    return () => {
      isOpen.current = false;
    };
  }, []);
  return useEvent(() => {
    if (isOpen.current) close();
  });
}
