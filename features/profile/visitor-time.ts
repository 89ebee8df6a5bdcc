// Formats the time of a visit in a few words.
import type { TFunction } from 'i18next';
import { serverNow } from '@/lib/time/server-clock';

const DAY_MS = 86_400_000;

export function formatVisitorTime(
  visitedAt: string | number,
  t: TFunction<'profile'>,
  now = serverNow(),
): string {
  const visit = new Date(visitedAt);
  if (Number.isNaN(visit.getTime())) return '';
  const today = new Date(now);
  const yesterday = new Date(today.getFullYear(), today.getMonth(), today.getDate() - 1);
  const isOn = (day: Date) => visit.toDateString() === day.toDateString();
  if (isOn(today)) {
    const digits = [visit.getHours(), visit.getMinutes()].map((part) => String(part).padStart(2, '0'));
    return t('visitorsToday', { time: digits.join(':') });
  }
  if (isOn(yesterday)) return t('visitorsYesterday');
  const days = Math.floor((now - visit.getTime()) / DAY_MS);
  // Shortly after midnight, a visit 25 hours ago was on the day before yesterday: 2 days ago, not 1.
  if (days >= 1 && days <= 7) return t('visitorsDaysAgo', { count: Math.max(days, 2) });
  return visit.toLocaleDateString(undefined, { month: 'short', day: 'numeric' });
}
