import { MIN_AGE } from '@/lib/time/date-of-birth';
import { twoDigits } from '@/lib/time/duration';

export interface Birthday {
  year: number;
  /** 1 to 12 */
  month: number;
  day: number;
}

export type DateField = keyof Birthday;

const FIRST_YEAR = 1930;

const MONTHS = ['Jan', 'Feb', 'Mar', 'Apr', 'May', 'Jun', 'Jul', 'Aug', 'Sep', 'Oct', 'Nov', 'Dec'];

/** The options for a field, in the order shown. */
export function choicesFor(field: DateField, { year, month }: Birthday, thisYear: number): number[] {
  if (field === 'month') return MONTHS.map((_, i) => i + 1);
  if (field === 'day') {
    const days = new Date(Date.UTC(year, month, 0)).getUTCDate();
    return Array.from({ length: days }, (_, i) => i + 1);
  }
  const newest = thisYear - MIN_AGE;
  return Array.from({ length: newest - FIRST_YEAR + 1 }, (_, i) => newest - i);
}

export const labelOf = (field: DateField, value: number): string =>
  field === 'month' ? MONTHS[value - 1]! : String(value);

export const dateText = ({ year, month, day }: Birthday): string =>
  `${year}-${twoDigits(month)}-${twoDigits(day)}`;
