import { useEffect, useState } from 'react';
import { serverNow } from '@/lib/time/server-clock';

/** Timers may fire early, so wait until slightly after the next second. */
const AFTER_MS = 20;

/** The server's time, updated every second while `isRunning`. */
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
