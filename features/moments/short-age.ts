import { useEverySecond } from '@/hooks/use-every-second';
import { serverNow } from '@/lib/time/server-clock';

/** "5m", "3h", "2d". "Just now" below a minute, and for missing or future times. */
function shortAge(createdAt: string | null | undefined, now: number): string {
  const minutes = Math.floor((now - new Date(createdAt ?? Number.NaN).getTime()) / 60_000);
  if (!(minutes >= 1)) return 'Just now';
  const hours = Math.floor(minutes / 60);
  if (hours < 1) return `${minutes}m`;
  return hours < 24 ? `${hours}h` : `${Math.floor(hours / 24)}d`;
}

/** Updates while it is shown. */
export const useShortAge = (createdAt?: string | null): string =>
  useEverySecond(() => shortAge(createdAt, serverNow()));
