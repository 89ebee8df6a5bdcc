import { useEffect, useState } from 'react';
import { serverNow } from '@/lib/time/server-clock';

const MARGIN_MS = 1000;

/** The server's time, updated only at midnight. For showing the current date. */
export function useToday(): number {
  const [now, setNow] = useState(serverNow);
  useEffect(() => {
    const midnight = new Date(now).setHours(24, 0, 0, 0);
    const timer = setTimeout(() => setNow(serverNow()), midnight - serverNow() + MARGIN_MS);
    return () => clearTimeout(timer);
  }, [now]);
  return now;
}
