import { useEffect, useState } from 'react';
import { onAppForeground } from '@/lib/app-activity';
import { serverNow } from '@/lib/time/server-clock';

const MARGIN_MS = 1000;

/** The server's time, updated at midnight and when the user returns to the application. For showing the current date. */
export function useToday(): number {
  const [now, setNow] = useState(serverNow);
  useEffect(() => {
    const midnight = new Date(now).setHours(24, 0, 0, 0);
    const timer = setTimeout(() => setNow(serverNow()), midnight - serverNow() + MARGIN_MS);
    return () => clearTimeout(timer);
  }, [now]);
  // While an Android phone sleeps, its timers stand still. In the morning, midnight would be hours away.
  useEffect(() => onAppForeground(() => setNow(serverNow())), []);
  return now;
}
