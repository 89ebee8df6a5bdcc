import { AppAlert } from '@/lib/alert';
import { showOutcome } from '@/lib/api/server-error';
import { t } from '@/lib/i18n/i18n';
import { getFriendlyRateLimitMessage } from './feed-rules';

type Failure = { status?: number; response?: { status?: number } } | null | undefined;

/** Returns an error handler that shows an alert, with a special text if the user was too fast. */
export const failureHandler =
  (kind: 'post' | 'comment' | 'like', title: string, otherwise: string) => (error: unknown) => {
    const cause = error instanceof Error ? error.cause : undefined;
    if (!tellIfTooFast(kind, error) && !tellIfTooFast(kind, cause)) showOutcome(error, title, otherwise);
  };

/** Shows an alert if the server refused the request because of its rate limit. False for other errors. */
export function tellIfTooFast(kind: 'post' | 'comment' | 'like', error: unknown): boolean {
  const failure = error as Failure;
  if (failure?.status !== 429 && failure?.response?.status !== 429) return false;
  const { title, message } = getFriendlyRateLimitMessage(kind, (key) => t(key));
  AppAlert.alert(title, message);
  return true;
}
