import { AppAlert } from '@/lib/alert';
import { apiMessageOf } from '@/lib/server-error';

/** For the `catch` of a command: the server's words, where it has any. */
export const showFailure = (title: string, otherwise: string) => (error: unknown) =>
  AppAlert.alert(title, apiMessageOf(error) ?? otherwise);
