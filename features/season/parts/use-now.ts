import { useEffect, useState } from 'react';

/** The time of this device, anew every second. */
export function useNow(): number {
  const [now, setNow] = useState(() => Date.now());
  useEffect(() => {
    const timer = setInterval(() => setNow(Date.now()), 1_000);
    return () => clearInterval(timer);
  }, []);
  return now;
}

const MINUTE_MS = 60_000;
const HOUR_MS = 60 * MINUTE_MS;
const DAY_MS = 24 * HOUR_MS;

const leftUntil = (moment: string | undefined, now: number) =>
  Math.max(0, Date.parse(moment ?? '') - now || 0);

/** Whole days, and the whole hours beyond them. */
export function daysLeft(moment: string | undefined, now: number) {
  const left = leftUntil(moment, now);
  return { days: Math.floor(left / DAY_MS), hours: Math.floor((left % DAY_MS) / HOUR_MS) };
}

/** Minutes and seconds, as "125:09". */
export function clockLeft(moment: string | undefined, now: number): string {
  const left = leftUntil(moment, now);
  const parts = [Math.floor(left / MINUTE_MS), Math.floor((left % MINUTE_MS) / 1_000)];
  return parts.map((part) => String(part).padStart(2, '0')).join(':');
}
