import { setStringAsync } from 'expo-clipboard';
import { Share } from 'react-native';
import { useInAppToastStore } from './alert';
import type { ShareMessage } from './share-links';

const isCancelled = (error: unknown): boolean => error instanceof Error && error.name === 'AbortError';

/**
 * Offers a text to the phone's other applications; where there is no such offer, its link is copied, and `copied` says
 * so. Without those words the caller has copied it before.
 */
export async function share(message: ShareMessage, copied?: string): Promise<void> {
  try {
    await Share.share(message);
  } catch (error) {
    if (copied && !isCancelled(error) && (await setStringAsync(message.url).catch(() => false)))
      useInAppToastStore.getState().showToast({ type: 'general', title: copied, body: message.url });
  }
}
