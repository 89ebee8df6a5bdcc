import { useInAppToastStore } from '@/lib/alert';
import { failureText } from '@/lib/server-error';

/** How something about a bond went. */
export const tell = (title: string, body: string): void =>
  useInAppToastStore.getState().showToast({ type: 'general', title, body });

export const tellFailure = (title: string, error: unknown, otherwise: string): void =>
  tell(title, failureText(error, otherwise));
