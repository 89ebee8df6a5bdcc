import i18n, { t } from '@/lib/i18n/i18n';

/** An error from the backend, a provider's library or the network. */
export interface AuthError {
  message?: string;
  code?: string | number;
  status?: number | string;
  statusCode?: number | string;
}

/** The text for a failed sign-in. */
export function resolveAuthErrorMessage(error: AuthError | null | undefined): string {
  if (!error) return t('auth:googleSignInFailed');
  const { code, message = '' } = error;
  const status = Number(error.status ?? error.statusCode);
  if (code === 'NETWORK' || /network|failed to fetch|offline/i.test(message)) return t('errors:network');
  if (code === 'TIMEOUT' || status === 408 || /timeout/i.test(message)) return t('errors:timeout');
  if (status >= 500) return t('errors:serverError');
  // The REST client uses this message if the server sent none.
  if (message && !message.startsWith('Request failed:')) return message;
  return code && i18n.exists(`errors:${code}`) ? t(`errors:${code}`) : t('auth:googleSignInFailed');
}

export function isCancellationError(error: AuthError | null | undefined): boolean {
  return String(error?.code) === '13' || /cancel|dismiss/i.test(error?.message ?? '');
}
