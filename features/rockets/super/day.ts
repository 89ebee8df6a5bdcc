import { indiaDate } from '@/lib/time/india-time';
import { calculateISTDiff } from '../rocket-tiers';

/** Time until the rocket starts again, such as "07:04:09". */
export const timeToReset = (): string => Object.values(calculateISTDiff()).join(':');

/** "03.07" for 7 March. A malformed key gives today's date in India. */
export function dateLabelOf(dateKey: string | undefined, now: number): string {
  const parts = dateKey?.split('-') ?? [];
  const [, month, day] = parts.length === 3 ? parts : indiaDate(now).split('-');
  return `${month}.${day}`;
}
