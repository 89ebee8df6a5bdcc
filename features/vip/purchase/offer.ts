// What the next purchase would buy, what it costs, and why there may be none.
import { listOf } from '@/lib/api/json';
import type { VipStatus, VipTiers } from '@/shared/wire/vip';
import { HIGHEST_TIER, perkTrackOf } from '../perks';

/** The user's own place on a track. */
export interface Standing {
  /** 0: none. */
  currentTier: number;
  /** Reached and paid; a tier may be reached without. */
  isTierActive: boolean;
}

export function standingOf(track: string, status?: VipStatus): Standing {
  const isSvip = track === 'svip';
  return {
    currentTier: (isSvip ? status?.svipTier : status?.vipTier) || 0,
    isTierActive: (isSvip ? status?.isSvipActive : status?.isVipActive) === true,
  };
}

/** Keys of the texts. */
export type NoOffer = 'svipEarnedByRecharge' | 'highestTierReached' | 'priceUnavailable';

export interface Offer {
  targetTier: number;
  /** Super coins. */
  price: number;
  reason: NoOffer | null;
  /** The tier to show; 0: none. */
  badgeTier: number;
}

/** Who holds a tier pays what the next one costs more, and never buys the same one twice. */
export function offerOf(
  track: string,
  selectedTier: number,
  status: VipStatus | undefined,
  tiers: VipTiers | undefined,
): Offer {
  const { currentTier, isTierActive } = standingOf(track, status);
  const ladder = perkTrackOf(track);
  const priceOf = (tier: number): number =>
    listOf(tiers?.[ladder]).find(({ rank }) => rank === tier)?.coinPrice ??
    // It has the prices of the Patent alone.
    (ladder === 'vip' ? status?.vipPricesScTable?.[tier] : undefined) ??
    0;

  const targetTier = Math.max(selectedTier, isTierActive ? currentTier + 1 : 1);
  const price = Math.max(0, priceOf(targetTier) - (isTierActive ? priceOf(currentTier) : 0));
  const reason =
    // Who may hold a rank already is sold none.
    !status
      ? 'priceUnavailable'
      : ladder === 'svip' && status.swapActive
        ? 'svipEarnedByRecharge'
        : targetTier > HIGHEST_TIER[ladder]
          ? 'highestTierReached'
          : price <= 0
            ? 'priceUnavailable'
            : null;
  const isShown = reason === null || reason === 'svipEarnedByRecharge';
  return { targetTier, price, reason, badgeTier: isShown ? targetTier : 0 };
}
