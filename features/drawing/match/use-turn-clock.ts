import { useEffect, useState } from 'react';
import { serverNow } from '@/lib/time/server-clock';

/** A little after the second has changed: a timer may fire a moment too early. */
const AFTER_MS = 20;

/** The server's time, renewed with each of its seconds while it runs. */
export function useTurnClock(isRunning: boolean): number {
  const [now, setNow] = useState(serverNow);
  useEffect(() => {
    if (!isRunning) return;
    let timer: ReturnType<typeof setTimeout>;
    const read = () => {
      const time = serverNow();
      setNow(time);
      timer = setTimeout(read, 1000 - (time % 1000) + AFTER_MS);
    };
    read();
    return () => clearTimeout(timer);
  }, [isRunning]);
  return now;
}
