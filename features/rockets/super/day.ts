import { indiaDate } from '@/lib/time/india-time';
import { calculateISTDiff } from '../rocket-tiers';

/** "07:04:09" until the rocket starts anew. */
export const timeToLaunchDay = (): string => Object.values(calculateISTDiff()).join(':');

/** "03.07" for the seventh of March. A key of another shape gives today in India. */
export function dateLabelOf(dateKey: string | undefined, now: number): string {
  const parts = dateKey?.split('-') ?? [];
  const [, month, day] = parts.length === 3 ? parts : indiaDate(now).split('-');
  return `${month}.${day}`;
}
