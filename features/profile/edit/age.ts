import { dobError } from '@/lib/time/date-of-birth';
import { serverNow } from '@/lib/time/server-clock';

/** Age in full years, or null if the date isn't allowed on a profile. */
export function ageOn(dateOfBirth: string, now = new Date(serverNow())): number | null {
  if (!dateOfBirth || dobError(dateOfBirth, now)) return null;
  const years = now.getUTCFullYear() - Number(dateOfBirth.slice(0, 4));
  return now.toISOString().slice(5, 10) < dateOfBirth.slice(5) ? years - 1 : years;
}
