// Finds out what the next purchase would buy, what it costs, or why nothing is for sale.
import { listOf } from '@/lib/api/json';
import type { VipStatus, VipTiers } from '@/shared/wire/vip';
import { HIGHEST_TIER, perkTrackOf } from '../perks';

/** The user's tier on a track. */
export interface Standing {
  /** 0 means none. */
  currentTier: number;
  /** False if the tier has expired. */
  isTierActive: boolean;
}

export function standingOf(track: string, status?: VipStatus): Standing {
  const isSvip = track === 'svip';
  return {
    currentTier: (isSvip ? status?.svipTier : status?.vipTier) || 0,
    isTierActive: (isSvip ? status?.isSvipActive : status?.isVipActive) === true,
  };
}

/** Why nothing is for sale, as a translation key. */
export type NoOffer = 'svipEarnedByRecharge' | 'highestTierReached' | 'priceUnavailable';

export interface Offer {
  targetTier: number;
  /** In super coins. */
  price: number;
  reason: NoOffer | null;
  /** The tier to show. 0 means none. */
  badgeTier: number;
}

/** Users with an active tier pay only the difference to a higher one, and can't buy the same one again. */
export function offerOf(
  track: string,
  selectedTier: number,
  status: VipStatus | undefined,
  tiers: VipTiers | undefined,
): Offer {
  const { currentTier, isTierActive } = standingOf(track, status);
  const perkTrack = perkTrackOf(track);
  const priceOf = (tier: number): number =>
    listOf(tiers?.[perkTrack]).find(({ rank }) => rank === tier)?.coinPrice ??
    // The status only has the prices of the Royal Patent.
    (perkTrack === 'vip' ? status?.vipPricesScTable?.[tier] : undefined) ??
    0;

  const targetTier = Math.max(selectedTier, isTierActive ? currentTier + 1 : 1);
  const price = Math.max(0, priceOf(targetTier) - (isTierActive ? priceOf(currentTier) : 0));
  const reason =
    // Without a status, the user may already have a rank.
    !status
      ? 'priceUnavailable'
      : perkTrack === 'svip' && status.swapActive
        ? 'svipEarnedByRecharge'
        : targetTier > HIGHEST_TIER[perkTrack]
          ? 'highestTierReached'
          : price <= 0
            ? 'priceUnavailable'
            : null;
  const isShown = reason === null || reason === 'svipEarnedByRecharge';
  return { targetTier, price, reason, badgeTier: isShown ? targetTier : 0 };
}
