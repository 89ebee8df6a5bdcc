import { listOf } from '@/lib/api/json';
import { SOUNDBOARD_PACKS } from './pads';

export interface UnlockedAsset {
  assetKey: string;
  expiresAt?: string | null;
}

/** Whether the user may play the rented pads, or whether the rental has expired. */
export function packOwnership(assets: readonly UnlockedAsset[] | null | undefined, now: number) {
  // A server may keep the ended rental beside the one that renewed it.
  const rentals = listOf(assets).filter(
    ({ assetKey }) => assetKey === SOUNDBOARD_PACKS.atmosphere.storeAssetKey,
  );
  const hasEnded = ({ expiresAt }: UnlockedAsset) => Date.parse(expiresAt ?? '') <= now;
  const expired = rentals.length > 0 && rentals.every(hasEnded);
  return { owned: rentals.length > 0 && !expired, expired };
}
