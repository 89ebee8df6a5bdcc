// What a user reads when something was refused or failed.
import { showAppAlert } from './alert';
import { ApiError } from './api-error';
import i18n, { t } from './i18n/i18n';

/** How browsers and phones word a connection that was lost. Any other TypeError is a fault of this application. */
const LOST_CONNECTION = /fetch|network|load failed/i;

const isLostConnection = (error: unknown): boolean =>
  error instanceof TypeError && LOST_CONNECTION.test(error.message);

/** An answer without words of its own, as a proxy gives it: its message holds the number of the status. */
const isWordless = ({ code, status, message }: ApiError): boolean =>
  code === 'INVALID_JSON' || message.endsWith(` failed: ${status}`);

/**
 * What went wrong, for people: the server's own words for a refusal, and in the user's language what happened to a
 * request that never got an answer. `otherwise` stands in where nobody has said anything readable.
 */
export function failureText(error: unknown, otherwise?: string): string {
  if (isLostConnection(error) || (error instanceof ApiError && error.code === 'NETWORK'))
    return t('errors:network');
  if (error instanceof ApiError && error.code === 'TIMEOUT') return t('errors:timeout');
  if (error instanceof ApiError && isWordless(error)) return otherwise ?? t('errors:serverError');
  const words = error instanceof Error && !(error instanceof TypeError) ? error.message : '';
  return words || (otherwise ?? t('errors:unknown'));
}

/** The error's own words: what the server or the phone said, as it is. */
export const messageOf = (error: unknown, otherwise: string): string =>
  (error instanceof Error && error.message) || otherwise;

/** The words of a request that failed; nothing for any other error. */
export const apiMessageOf = (error: unknown): string | undefined =>
  (error instanceof ApiError && error.message) || undefined;

/** No answer, or none that says anything about what was asked: it may have been done. */
export const isOpenQuestion = (error: unknown): boolean =>
  !(error instanceof ApiError) || error.status === 0 || error.status === 408 || error.status >= 500;

/** The text for a refusal's code where there is one, else as `failureText` has it. */
export function getLocalizedErrorMessage(error: unknown): string {
  if (error instanceof ApiError && error.code && i18n.exists(`errors:${error.code}`))
    return t(`errors:${error.code}`);
  return failureText(error);
}

export function showServerError(error: unknown, title?: string): void {
  showAppAlert(title ?? t('common:error', 'Error'), getLocalizedErrorMessage(error));
}
