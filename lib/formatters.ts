// Numbers, money, dates and distances in time, as the current language writes them.
import { i18n } from '@/lib/i18n';
import { getLanguageMeta } from '@/lib/i18n/languages';
import { relativeText } from './i18n/relative-text';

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
