// What a user reads when something was refused or failed.
import { showAppAlert } from './alert';
import { ApiError } from './api-error';
import i18n, { t } from './i18n/i18n';

/** The text for a refusal's code where there is one, else the failure's own message. */
export function getLocalizedErrorMessage(error: unknown): string {
  if (error instanceof ApiError && error.code && i18n.exists(`errors:${error.code}`))
    return t(`errors:${error.code}`);
  return error instanceof Error ? error.message : t('errors:unknown', 'An unknown error occurred');
}

export function showServerError(error: unknown, title?: string): void {
  showAppAlert(title ?? t('common:error', 'Error'), getLocalizedErrorMessage(error));
}
