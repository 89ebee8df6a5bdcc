import { useEffect, useState } from 'react';
import { timeToReset } from '@/lib/india-time';

/** "5h 12m" to the next midnight in India, counted by the minute. */
export function useTimeToReset(): string {
  const [time, setTime] = useState(() => timeToReset(Date.now()));
  useEffect(() => {
    const timer = setInterval(() => setTime(timeToReset(Date.now())), 60_000);
    return () => clearInterval(timer);
  }, []);
  return time;
}
