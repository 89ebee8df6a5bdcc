import { listOf } from '@/lib/api/json';
import { SOUNDBOARD_PACKS } from './pads';

export interface UnlockedAsset {
  assetKey: string;
  expiresAt?: string | null;
}

/** Whether the user may play the rented pads, or whether the rental has expired. */
export function packOwnership(assets: readonly UnlockedAsset[] | null | undefined, now: number) {
  const rental = listOf(assets).find(
    ({ assetKey }) => assetKey === SOUNDBOARD_PACKS.atmosphere.storeAssetKey,
  );
  if (!rental) return { owned: false, expired: false };
  const expired = Boolean(rental.expiresAt) && Date.parse(String(rental.expiresAt)) <= now;
  return { owned: !expired, expired };
}
