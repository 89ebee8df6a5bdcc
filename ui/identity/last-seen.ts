// Texts about when a user was last online, and where.
import { serverNow } from '@/lib/time/server-clock';

const MINUTE = 60_000;

/**
 * The words for one language. Functions take a whole number and place it themselves, since word
 * order differs.
 */
interface Words {
  online: string;
  offline: string;
  now: string;
  minutes: (n: number) => string;
  hours: (n: number) => string;
  days: (n: number) => string;
  long: string;
}

const ENGLISH: Words = {
  online: 'Online',
  offline: 'Offline',
  now: 'just now',
  minutes: (n) => `${n}m ago`,
  hours: (n) => `${n}h ago`,
  days: (n) => `${n}d ago`,
  long: '30d+ ago',
};

/**
 * English is absent on purpose of the lookup below: "en" and unknown languages both end at
 * ENGLISH.
 */
const WORDS: Record<string, Words> = {
  hi: {
    online: 'ऑनलाइन',
    offline: 'ऑफ़लाइन',
    now: 'अभी',
    minutes: (n) => `${n} मि. पहले`,
    hours: (n) => `${n} घंटे पहले`,
    days: (n) => `${n} दिन पहले`,
    long: '30+ दिन पहले',
  },
  bn: {
    online: 'অনলাইন',
    offline: 'অফলাইন',
    now: 'এইমাত্র',
    minutes: (n) => `${n} মি. আগে`,
    hours: (n) => `${n} ঘণ্টা আগে`,
    days: (n) => `${n} দিন আগে`,
    long: '৩০+ দিন আগে',
  },
};

/**
 * Each unit is rounded down from the one before, and the smallest that fits wins. 90 minutes give
 * hours = 1 and days = 0, so "1h ago"; from 30 days on the text no longer counts.
 */
function howLongAgo(elapsed: number, words: Words): string {
  const minutes = Math.floor(elapsed / MINUTE);
  const hours = Math.floor(minutes / 60);
  const days = Math.floor(hours / 24);
  if (minutes < 1) return words.now;
  if (hours < 1) return words.minutes(minutes);
  if (days < 1) return words.hours(hours);
  return days < 30 ? words.days(days) : words.long;
}

export function formatLastSeen(
  isOnline: unknown,
  lastSeenAt?: string | number | null,
  language = 'en',
): string {
  // Object.hasOwn guards against inherited names such as "constructor".
  const words = (Object.hasOwn(WORDS, language) && WORDS[language]) || ENGLISH;
  // Comes before the time is read, so a bad time does not matter for someone online.
  if (isOnline) return words.online;
  // Null, an empty text and 0 count as unknown. An unreadable date also gives NaN, so one check
  // covers both.
  const lastSeen = lastSeenAt ? new Date(lastSeenAt).getTime() : Number.NaN;
  if (Number.isNaN(lastSeen)) return words.offline;
  // If the time lies ahead of the server clock, the difference is raised to 0 and reads "just
  // now".
  return `${words.offline} · ${howLongAgo(Math.max(0, serverNow() - lastSeen), words)}`;
}

/**
 * A hidden country and a missing one give the same text, so the result does not tell them apart.
 */
export const formatCountry = (country?: string | null, isHidden?: unknown): string =>
  isHidden || !country ? 'UNKNOWN' : country.toUpperCase();
