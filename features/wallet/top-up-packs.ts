// The coin packs on offer: the backend's last list, or the one that the application came with.
import { logger } from '@/lib/logger';
import { remember, storage } from '@/lib/mmkv';
import { DEFAULT_TOPUP_PACKS, type TopUpPack } from '@/shared/top-up-packs';

export { DEFAULT_TOPUP_PACKS, FIRST_RECHARGE_TIERS, SVIP_EXP_THRESHOLDS } from '@/shared/top-up-packs';

const DATA = 'topup_packs_data';
const VERSION = 'topup_packs_version';

/** Keeps the packs, so that the coin shop opens with them. */
export function setCachedTopUpPacks(packs: readonly unknown[], version: string): void {
  if (remember(DATA, JSON.stringify(packs))) remember(VERSION, version);
}

export function getCachedTopUpPacks(): { version: string | null; packs: readonly TopUpPack[] } {
  try {
    const packs: unknown = JSON.parse(storage.getString(DATA) ?? 'null');
    if (Array.isArray(packs) && packs.length > 0) {
      return { version: storage.getString(VERSION) || null, packs };
    }
  } catch {
    // Kept badly is as good as not kept.
  }
  return { version: null, packs: DEFAULT_TOPUP_PACKS };
}

export const trackFirstRechargeEvent = (name: string, properties: Record<string, unknown> = {}): void =>
  logger.log(`[Analytics] ${name}`, properties);
