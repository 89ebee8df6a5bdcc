import { storage } from '@/lib/mmkv';

/** Keeps the coin packs, so that the top-up sheet opens with them. */
export function setCachedTopUpPacks(packs: unknown[], version: string): void {
  try {
    storage.set('topup_packs_version', version);
    storage.set('topup_packs_data', JSON.stringify(packs));
  } catch (error) {
    console.warn('[TopUpPacks] Not kept:', error);
  }
}
