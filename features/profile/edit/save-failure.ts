import { AppAlert } from '@/lib/alert';
import { ApiError } from '@/lib/api/client';
import { outcomeOf } from '@/lib/api/server-error';
import { formatDay } from '@/lib/formatters';

/** Shows why the profile was not saved, and the date from which it can be changed again. */
export function tellSaveFailure(error: unknown): void {
  const refusal = error instanceof ApiError ? error : null;
  const data = refusal?.data as { nextAllowedDate?: string } | undefined;
  const next = refusal?.nextAllowedDate ?? data?.nextAllowedDate;
  const when = next ? `\n\nNext available change date: ${formatDay(next)}` : '';
  const { title, message } = outcomeOf(
    error,
    refusal?.code === 'COUNTRY_CHANGE_COOLDOWN' ? 'Country Change Cooldown' : "Couldn't save",
    'Please try again.',
  );
  AppAlert.alert(title, message + when);
}
