import { useEffect, useState } from 'react';

const MARGIN_MS = 1000;

/** A moment of the current day; changes at midnight. */
export function useToday(): number {
  const [now, setNow] = useState(() => Date.now());
  useEffect(() => {
    const midnight = new Date(now).setHours(24, 0, 0, 0);
    const timer = setTimeout(() => setNow(Date.now()), midnight - Date.now() + MARGIN_MS);
    return () => clearTimeout(timer);
  }, [now]);
  return now;
}
