import { digitsOnly } from '../digits';
import { serverNow } from './server-clock';

export const MIN_AGE = 18;
const MAX_AGE = 120;

export const UNDER_AGE_MESSAGE =
  "You can't use Tavrio until you're 18 years old. Please check your date of birth.";

/** What is wrong with a date of birth written as YYYY-MM-DD; undefined when it is fine. */
export function dobError(date: string, now = new Date(serverNow())): string | undefined {
  if (!/^\d{4}-\d{2}-\d{2}$/.test(date)) return 'Enter your date of birth as YYYY-MM-DD';
  const birth = new Date(`${date}T00:00:00Z`);
  // A 30 February is read as a day in March.
  if (Number.isNaN(birth.getTime()) || birth.toISOString().slice(0, 10) !== date)
    return "That date doesn't exist";

  const years = now.getUTCFullYear() - birth.getUTCFullYear();
  const monthDay = (day: Date) => day.getUTCMonth() * 100 + day.getUTCDate();
  const age = monthDay(now) < monthDay(birth) ? years - 1 : years;
  if (age < MIN_AGE) return UNDER_AGE_MESSAGE;
  if (age > MAX_AGE) return 'Please check your date of birth';
  return undefined;
}

/** Puts the dashes into a date of birth while its digits are typed. Nobody calls it yet. */
export function formatDobInput(text: string): string {
  const digits = digitsOnly(text, 8);
  return [digits.slice(0, 4), digits.slice(4, 6), digits.slice(6)].filter(Boolean).join('-');
}
