import { useEffect, useState } from 'react';
import { whenIdle } from '@/lib/when-idle';

/** Becomes true when the room has opened and the application has been idle. Until then, load only what is urgent. */
export function usePostJoinReady(roomId: string | null | undefined, delayMs = 1200): boolean {
  const wanted = roomId ? `${roomId} ${delayMs}` : null;
  const [readyFor, setReadyFor] = useState<string | null>(null);
  useEffect(() => {
    if (!wanted) return;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const cancel = whenIdle(() => {
      timer = setTimeout(() => setReadyFor(wanted), delayMs);
    });
    return () => {
      cancel();
      clearTimeout(timer);
      setReadyFor(null);
    };
  }, [wanted, delayMs]);
  return wanted !== null && readyFor === wanted;
}
