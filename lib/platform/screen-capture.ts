import { allowScreenCaptureAsync, preventScreenCaptureAsync } from 'expo-screen-capture';

/**
 * Makes screenshots and recordings black until the returned function is called. Not all phones support it.
 * Each caller needs a key of its own: captures stay blocked until the functions of all keys were called.
 * Modals are only protected if they open after `onBlocked`, which is called in any case.
 */
export function blockScreenCapture(key: string, onBlocked?: () => void): () => void {
  preventScreenCaptureAsync(key)
    .catch(() => {})
    .then(onBlocked);
  return () => void allowScreenCaptureAsync(key).catch(() => {});
}
