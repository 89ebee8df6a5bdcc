import { allowScreenCaptureAsync, preventScreenCaptureAsync } from 'expo-screen-capture';

/**
 * Keeps screenshots and recordings black until the function that it gives is called. A phone that cannot do so shows
 * the screen as always. Each place has a key of its own: the last one to end allows captures again.
 */
export function blockScreenCapture(key: string): () => void {
  preventScreenCaptureAsync(key).catch(() => {});
  return () => void allowScreenCaptureAsync(key).catch(() => {});
}
