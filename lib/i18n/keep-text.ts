import { storage } from '@/lib/mmkv';

/** Keeps a text for the next start. A full store is no reason to fail: it only has to be found out again. */
export function keepText(key: string, text: string): void {
  try {
    storage.set(key, text);
  } catch (error) {
    console.warn('[i18n] Could not keep', key, error);
  }
}
