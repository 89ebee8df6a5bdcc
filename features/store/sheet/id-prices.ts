// What a custom ID costs this user.
import type { CustomIdCheckResult, CustomIdPrice, RentalDays } from '@/shared/wire/store';
import type { VipStatus } from '@/shared/wire/vip';

/**
 * A rank needs both its flag and a tier above 0: an active SVIP with tier 0 falls through to VIP.
 */
export function rankLabel({
  isSvipActive,
  svipTier = 0,
  isVipActive,
  vipTier = 0,
}: VipStatus = {}): string | null {
  if (isSvipActive && svipTier > 0) return `SVIP ${svipTier}`;
  return isVipActive && vipTier > 0 ? `VIP ${vipTier}` : null;
}

export function basePriceOf(pricing: CustomIdCheckResult['pricing'], days: RentalDays): CustomIdPrice {
  const { days7, days30, gold7d, gold30d, sc7d, sc30d } = pricing ?? {};
  // Picks the fields for the rental period; a value other than 30 reads the 7-day ones.
  const [newer, gold, superCoins] = days === 30 ? [days30, gold30d, sc30d] : [days7, gold7d, sc7d];
  // Falls back for each currency by itself, so one missing from the nested price can still come
  // from the flat field.
  return { gold: newer?.gold ?? gold ?? 0, superCoins: newer?.superCoins ?? superCoins ?? 0 };
}

export function discounted({ gold, superCoins }: CustomIdPrice, percent: number): CustomIdPrice {
  // Halves round up: 30 at 15% off is 25.5 and becomes 26.
  const lower = (price: number) => Math.round((price * (100 - percent)) / 100);
  return { gold: lower(gold), superCoins: lower(superCoins) };
}
