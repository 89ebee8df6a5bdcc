import { allowScreenCaptureAsync, preventScreenCaptureAsync } from 'expo-screen-capture';

/**
 * Makes screenshots and recordings black until the returned function is called. Not all phones support it.
 * Each caller needs a key of its own: captures stay blocked until the functions of all keys were called.
 */
export function blockScreenCapture(key: string): () => void {
  preventScreenCaptureAsync(key).catch(() => {});
  return () => void allowScreenCaptureAsync(key).catch(() => {});
}
