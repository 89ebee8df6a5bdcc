import { twoDigits } from '@/lib/time/duration';

const KB = 1024;
const MB = KB * KB;

/** "12 KB" or "1.5 MB"; empty for an unknown size. */
export function fileSizeLabel(bytes?: number | null): string {
  if (!bytes) return '';
  return bytes < MB ? `${Math.ceil(bytes / KB)} KB` : `${(Math.round((bytes / MB) * 10) / 10).toFixed(1)} MB`;
}

/** "0:07" for a length in seconds. */
export function lengthLabel(seconds: number): string {
  const whole = Math.max(0, Math.round(seconds || 0));
  return `${Math.floor(whole / 60)}:${twoDigits(whole % 60)}`;
}
