import { useEffect, useRef } from 'react';
import { useEvent } from '@/lib/use-event';

/**
 * Returns a function that calls `close`, but only while the component is mounted. For forms that close once they are
 * saved: by then, the user may have closed this one and opened the next.
 */
export function useCloseIfMounted(close: () => void): () => void {
  const isMounted = useRef(false);
  useEffect(() => {
    isMounted.current = true;
    return () => {
      isMounted.current = false;
    };
  }, []);
  return useEvent(() => {
    if (isMounted.current) close();
  });
}
