import { msToIndiaWeekEnd } from '@/lib/time/india-time';
import { serverNow } from '@/lib/time/server-clock';

const DAY_MS = 86_400_000;
const HOUR_MS = 3_600_000;
const MINUTE_MS = 60_000;

/** Time until the end of Sunday in India, when the rewards of the week are paid. */
export function getCountdownToSundayIST(now = serverNow()): string {
  // The last millisecond of Sunday, not the first one of Monday.
  const left = msToIndiaWeekEnd(now) - 1;
  const days = Math.floor(left / DAY_MS);
  const hours = Math.floor((left % DAY_MS) / HOUR_MS);
  const minutes = Math.floor((left % HOUR_MS) / MINUTE_MS);
  const seconds = Math.floor((left % MINUTE_MS) / 1_000);
  return days > 0 ? `${days}d ${hours}h ${minutes}m left` : `${hours}h ${minutes}m ${seconds}s left`;
}
