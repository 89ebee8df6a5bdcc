import { useEffect, useRef } from 'react';
import { useEvent } from '@/lib/use-event';

const PAUSE_MS = 2000;

/** Tells the others of typing, and that it has ended: after a pause, with the message, or when the chat is left. */
export function useTypingSignal(onTyping?: (isTyping: boolean) => void) {
  const timer = useRef<ReturnType<typeof setTimeout> | null>(null);
  const tell = useEvent((isTyping: boolean) => onTyping?.(isTyping));

  const stop = useEvent(() => {
    if (!timer.current) return;
    clearTimeout(timer.current);
    timer.current = null;
    tell(false);
  });
  const type = () => {
    if (timer.current) clearTimeout(timer.current);
    timer.current = setTimeout(stop, PAUSE_MS);
    tell(true);
  };
  useEffect(() => stop, []);
  return { type, stop };
}
