// For everybody, days begin at midnight in India, whatever the phone's time zone. `now` is in milliseconds.
const OFFSET_MS = 5.5 * 3_600_000;
const DAY_MS = 24 * 3_600_000;

/** The calendar date in India, "2026-01-31". */
export const indiaDate = (now: number): string => new Date(now + OFFSET_MS).toISOString().slice(0, 10);

/** Milliseconds since the last midnight in India. */
const indiaTimeOfDay = (now: number): number => (now + OFFSET_MS) % DAY_MS;

/** Milliseconds to the next midnight in India; a whole day at midnight itself. */
export const msToIndiaMidnight = (now: number): number => DAY_MS - indiaTimeOfDay(now);

/** Milliseconds to the end of Sunday in India. */
export function msToIndiaWeekEnd(now: number): number {
  const weekday = new Date(now + OFFSET_MS).getUTCDay();
  return msToIndiaMidnight(now) + ((7 - weekday) % 7) * DAY_MS;
}

/** "5h 12m" to the next midnight in India. */
export function timeToReset(now: number): string {
  const minutes = Math.floor(msToIndiaMidnight(now) / 60_000);
  return `${Math.floor(minutes / 60)}h ${minutes % 60}m`;
}
