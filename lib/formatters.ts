// Formats numbers, money, dates and relative times.
import { formatNumber, latinDigits } from './amounts';
import i18n from './i18n/i18n';
import { getLanguageMeta } from './i18n/languages';
import { relativeText } from './time/relative-text';

export { formatKnown, formatNumber } from './amounts';

const SUFFIXES = [
  [1e9, 'B'],
  [1e6, 'M'],
  [1e3, 'K'],
] as const;

/** "1.2K": the same in every language, so that it keeps its width beside an icon. */
export function formatCompactNumber(value: unknown): string {
  if (typeof value !== 'number' || !Number.isFinite(value) || value <= 0) return '0';
  for (const [threshold, suffix] of SUFFIXES) {
    if (value < threshold) continue;
    const count = value / threshold;
    return `${count >= 100 ? Math.floor(count) : Math.round(count * 10) / 10}${suffix}`;
  }
  return String(Math.floor(value));
}

const currentLanguage = () => i18n.language || 'en';

type Moment = string | number | Date;

/** Some servers send null for a missing date. JavaScript would read it as 1 January 1970. */
const isReadable = (moment: Moment) => moment !== null && !Number.isNaN(new Date(moment).getTime());

const DAY_AND_TIME: Intl.DateTimeFormatOptions = { dateStyle: 'medium', timeStyle: 'short' };

/** Date and time in the phone's format: "24 Dec 2026, 2:10 pm". Empty if the moment is invalid. */
export const formatMoment = (moment: Moment, form = DAY_AND_TIME): string =>
  isReadable(moment) ? new Date(moment).toLocaleString(undefined, form) : '';

/** A time of day in the phone's format: "02:10 pm". Empty if the moment is invalid. */
export const formatTime = (moment: Moment): string =>
  formatMoment(moment, { hour: '2-digit', minute: '2-digit' });

/** A date in the phone's format. Empty if the moment is invalid. */
export const formatDay = (moment: Moment, form?: Intl.DateTimeFormatOptions): string =>
  isReadable(moment) ? new Date(moment).toLocaleDateString(undefined, form) : '';

/** "1.2K" in the format of the language. `formatCompact` of `format-compact.ts` is another one: it rounds down. */
export function formatCompact(value: unknown): string {
  if (typeof value !== 'number' || !Number.isFinite(value)) return '0';
  const options = {
    ...latinDigits,
    notation: 'compact',
    compactDisplay: 'short',
    maximumFractionDigits: 1,
  } as const;
  return new Intl.NumberFormat(currentLanguage(), options).format(value);
}

/** Nobody calls it yet. */
export function formatCurrency(amount: number, currency = 'INR'): string {
  if (currency !== 'INR') return formatNumber(amount);
  const { numberLocale } = getLanguageMeta(currentLanguage());
  const rupees = { ...latinDigits, style: 'currency', currency, maximumFractionDigits: 0 } as const;
  return new Intl.NumberFormat(numberLocale, rupees).format(amount);
}

/** The date in India at this moment. Nobody calls it yet. */
export function formatDateIST(date: string | number | Date): string {
  const { dateLocale } = getLanguageMeta(currentLanguage());
  return new Intl.DateTimeFormat(dateLocale, {
    ...latinDigits,
    timeZone: 'Asia/Kolkata',
    day: 'numeric',
    month: 'short',
    year: 'numeric',
  }).format(new Date(date));
}

const UNITS = [
  [60, 'second', 1],
  [3600, 'minute', 60],
  [86_400, 'hour', 3600],
  [604_800, 'day', 86_400],
  [2_592_000, 'week', 604_800],
  [31_536_000, 'month', 2_592_000],
  [Number.POSITIVE_INFINITY, 'year', 31_536_000],
] as const;

/** "in 5 minutes"; a negative number of seconds is in the past. Nobody calls it yet. */
export function formatRelative(seconds: number): string {
  const [, unit, length] = UNITS.find(([bound]) => seconds < bound) ?? UNITS[6];
  const count = Math.floor(seconds / length);
  const language = currentLanguage();
  // Hermes has no `RelativeTimeFormat`.
  if (typeof Intl.RelativeTimeFormat !== 'function') return relativeText(language, count, unit);
  return new Intl.RelativeTimeFormat(language, { numeric: 'auto' }).format(count, unit);
}
