import { useEvent } from '@/lib/use-event';
import { useIsMounted } from './use-is-mounted';

/**
 * Returns a function that calls `close`, but only while the component is mounted. For forms that close once they are
 * saved: by then, the user may have closed this one and opened the next.
 */
export function useCloseIfMounted(close: () => void): () => void {
  const isMounted = useIsMounted();
  return useEvent(() => {
    if (isMounted()) close();
  });
}
