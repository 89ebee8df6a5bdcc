import { allowScreenCaptureAsync, preventScreenCaptureAsync } from 'expo-screen-capture';

/**
 * Makes screenshots and recordings black until the returned function is called. Not all phones support it.
 * Use a key of its own for each caller: captures are allowed again when the last one has ended.
 */
export function blockScreenCapture(key: string): () => void {
  preventScreenCaptureAsync(key).catch(() => {});
  return () => void allowScreenCaptureAsync(key).catch(() => {});
}
