import { setStringAsync } from 'expo-clipboard';
import { tapFirmly } from './haptics';
import { showToast } from './toast';

/** Copies a text and shows `message`. */
export async function copyText(text: string, message: string, vibrate = tapFirmly): Promise<void> {
  vibrate();
  // A browser may deny access to the clipboard. Then no message is shown.
  if (await setStringAsync(text).catch(() => false)) showToast(message);
}
