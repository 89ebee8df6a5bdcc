import { useEffect, useRef } from 'react';
import { useEvent } from '@/lib/use-event';

const PAUSE_MS = 2000;

/** Reports that the user is typing, until they pause, send the message, or leave the chat. */
export function useTypingSignal(onTyping?: (isTyping: boolean) => void) {
  const timer = useRef<ReturnType<typeof setTimeout> | null>(null);
  const tell = useEvent((isTyping: boolean) => onTyping?.(isTyping));

  const stop = useEvent(() => {
    if (timer.current) clearTimeout(timer.current);
    timer.current = null;
    tell(false);
  });
  const type = () => {
    if (timer.current) clearTimeout(timer.current);
    timer.current = setTimeout(stop, PAUSE_MS);
    tell(true);
  };
  const leave = useEvent(() => {
    if (timer.current) stop();
  });
  useEffect(() => leave, []);
  return { type, stop };
}
