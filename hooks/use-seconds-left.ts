import { useEffect, useState } from 'react';
import { serverNow } from '@/lib/time/server-clock';
import { useEvent } from '@/lib/use-event';

const left = (deadline: number) => Math.max(0, Math.round((deadline - serverNow()) / 1000));

/** Seconds until a deadline of the server's clock. Calls `onEnd` once, at the first tick after it. */
export function useSecondsLeft(deadline: number, onEnd?: () => void): number {
  const [seconds, setSeconds] = useState(() => left(deadline));
  const end = useEvent(() => onEnd?.());
  useEffect(() => {
    setSeconds(left(deadline));
    const timer = setInterval(() => {
      setSeconds(left(deadline));
      if (serverNow() < deadline) return;
      clearInterval(timer);
      end();
    }, 1000);
    return () => clearInterval(timer);
  }, [deadline]);
  return seconds;
}
