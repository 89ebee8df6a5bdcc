import { AppAlert } from '@/lib/alert';
import { ApiError } from '@/lib/api-error';

/** For the `catch` of a command: the server's words, where it has any. */
export const showFailure = (title: string, otherwise: string) => (error: unknown) =>
  AppAlert.alert(title, (error instanceof ApiError && error.message) || otherwise);
