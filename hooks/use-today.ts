import { useEffect, useState } from 'react';
import { serverNow } from '@/lib/time/server-clock';

const MARGIN_MS = 1000;

/** A moment of the current day, also where the phone is a day behind; changes at midnight. */
export function useToday(): number {
  const [now, setNow] = useState(serverNow);
  useEffect(() => {
    const midnight = new Date(now).setHours(24, 0, 0, 0);
    const timer = setTimeout(() => setNow(serverNow()), midnight - serverNow() + MARGIN_MS);
    return () => clearTimeout(timer);
  }, [now]);
  return now;
}
