import { useEffect, useRef } from 'react';
import { useEvent } from '@/lib/use-event';

const PAUSE_MS = 2000;

/** Sends typing signals. Ends after a pause, when the message is sent, or when the user leaves the chat. */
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
