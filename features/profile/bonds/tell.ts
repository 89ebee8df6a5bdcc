import { useInAppToastStore } from '@/lib/alert';
import { outcomeOf } from '@/lib/api/server-error';

/** Shows a toast about a bond. */
export const tell = (title: string, body: string): void =>
  useInAppToastStore.getState().showToast({ type: 'general', title, body });

/** Makes an error handler that tells a failure from an unknown outcome. */
export const tellEnd = (failed: string, otherwise: string) => (error: unknown) => {
  const { title, message } = outcomeOf(error, failed, otherwise);
  tell(title, message);
};
