/*
 * Turns a moment and the current time into the time left, which never falls below zero.
 */
import { minutesAndSeconds } from '@/lib/time/duration';

const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;

/**
 * `Date.parse('')` is NaN, and `|| 0` turns that into zero, so a missing or unreadable moment
 * counts as already reached.
 */
const leftUntil = (moment: string | undefined, now: number) =>
  Math.max(0, Date.parse(moment ?? '') - now || 0);

/** Full days and the remaining full hours. */
export function daysLeft(moment: string | undefined, now: number) {
  const left = leftUntil(moment, now);
  return { days: Math.floor(left / DAY_MS), hours: Math.floor((left % DAY_MS) / HOUR_MS) };
}

/** Minutes and seconds: "125:09". */
export const clockLeft = (moment: string | undefined, now: number): string =>
  minutesAndSeconds(leftUntil(moment, now));
