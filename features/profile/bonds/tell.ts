import { useInAppToastStore } from '@/lib/alert';
import { outcomeOf } from '@/lib/api/server-error';

/** How something about a bond went. */
export const tell = (title: string, body: string): void =>
  useInAppToastStore.getState().showToast({ type: 'general', title, body });

/** For what failed, or whose answer was lost. */
export const tellEnd = (failed: string, otherwise: string) => (error: unknown) => {
  const { title, message } = outcomeOf(error, failed, otherwise);
  tell(title, message);
};
