import { twoDigits } from '@/lib/time/duration';
import { serverNow } from '@/lib/time/server-clock';

/** "2d 5h 3m 9s", or "05:03:09" on the last day. Zero for an invalid time. */
export function formatCountdown(endsAt: string | undefined, now = serverNow()): string {
  const left = Math.max(0, Math.floor((Date.parse(endsAt ?? '') - now) / 1000)) || 0;
  const days = Math.floor(left / 86_400);
  const [hours, minutes, seconds] = [
    Math.floor((left % 86_400) / 3600),
    Math.floor((left % 3600) / 60),
    left % 60,
  ];
  return days > 0
    ? `${days}d ${hours}h ${minutes}m ${seconds}s`
    : `${twoDigits(hours)}:${twoDigits(minutes)}:${twoDigits(seconds)}`;
}
