import { showAppToast } from '@/lib/alert';
import { outcomeOf } from '@/lib/api/server-error';

/** Makes an error handler. If the request's outcome is unknown, its toast doesn't claim a failure. */
export const bondFailureHandler = (failureTitle: string, defaultMessage: string) => (error: unknown) => {
  const { title, message } = outcomeOf(error, failureTitle, defaultMessage);
  showAppToast(title, message);
};
