import { showAppAlert } from '@/lib/alert';
import { ApiError } from '@/lib/api-client';
import { formatDay } from '@/lib/formatters';
import { outcomeOf } from '@/lib/server-error';

/** Why a profile was not saved, and from when on it can be. */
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
  showAppAlert(title, message + when);
}
