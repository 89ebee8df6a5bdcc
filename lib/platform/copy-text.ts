import { setStringAsync } from 'expo-clipboard';
import { tapFirmly } from './haptics';
import { showToast } from './toast';

/** Copies a text and says so. */
export async function copyText(text: string, message: string): Promise<void> {
  tapFirmly();
  // A browser may refuse the clipboard; then nothing is said.
  if (await setStringAsync(text).catch(() => false)) showToast(message);
}
