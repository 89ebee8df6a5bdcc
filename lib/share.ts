import { setStringAsync } from 'expo-clipboard';
import { Share } from 'react-native';
import { showAppToast } from './alert';
import type { ShareMessage } from './share-links';

const isCancelled = (error: unknown): boolean => error instanceof Error && error.name === 'AbortError';

/**
 * Opens the share sheet. If that fails, copies the link and shows a toast titled `copied`. Leave out `copied`
 * if the caller has copied the link already.
 */
export async function share(message: ShareMessage, copied?: string): Promise<void> {
  try {
    await Share.share(message);
  } catch (error) {
    if (copied && !isCancelled(error) && (await setStringAsync(message.url).catch(() => false)))
      showAppToast(copied, message.url);
  }
}
