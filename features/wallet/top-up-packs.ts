// The coin packs: the last list from the backend, or the built-in one.
import { logger } from '@/lib/logger';
import { remember, storage } from '@/lib/mmkv';
import { DEFAULT_TOPUP_PACKS, type TopUpPack } from '@/shared/top-up-packs';

export { DEFAULT_TOPUP_PACKS, FIRST_RECHARGE_TIERS, SVIP_EXP_THRESHOLDS } from '@/shared/top-up-packs';

const DATA = 'topup_packs_data';
const VERSION = 'topup_packs_version';

/** Stores the packs, so that the shop can open without waiting. */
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
    // Invalid data: use the built-in packs.
  }
  return { version: null, packs: DEFAULT_TOPUP_PACKS };
}

export const trackFirstRechargeEvent = (name: string, properties: Record<string, unknown> = {}): void =>
  logger.log(`[Analytics] ${name}`, properties);
