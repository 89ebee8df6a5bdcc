import { twoDigits } from '@/lib/time/duration';
import { msToIndiaWeekEnd } from '@/lib/time/india-time';

/** The time until the end of Sunday in India: "4d 13h 59m 59s". */
export function getTimeUntilSundayIST(now = Date.now()): string {
  // Counts to the last millisecond of Sunday, so that a new week starts with "6d 23h 59m 59s".
  const seconds = Math.floor((msToIndiaWeekEnd(now) - 1) / 1000);
  const hours = twoDigits(Math.floor(seconds / 3600) % 24);
  const minutes = twoDigits(Math.floor(seconds / 60) % 60);
  return `${Math.floor(seconds / 86_400)}d ${hours}h ${minutes}m ${twoDigits(seconds % 60)}s`;
}
