// The form for a custom gift.
import type { CustomizationGift, CustomizationGiftBody } from '@/shared/wire/admin-content';
import { readWhole } from '../typed-number';

const USUAL_PRICE = '200000';

export interface GiftForm {
  userId: string;
  displayName: string;
  profileId: string;
  price: string;
  iconUrl: string;
  videoUrl: string;
  assetKey: string;
  isActive: boolean;
}

export function giftFormOf(gift: CustomizationGift | null): GiftForm {
  const { meta = {}, coinCost } = gift ?? {};
  return {
    userId: meta.userId ?? '',
    displayName: meta.displayName || gift?.name || '',
    profileId: meta.profileId ?? '',
    price: coinCost ? String(coinCost) : USUAL_PRICE,
    iconUrl: meta.iconUrl || gift?.iconUrl || '',
    videoUrl: gift?.animationAssetUrl ?? '',
    assetKey: gift?.assetKey ?? '',
    isActive: gift?.isActive ?? true,
  };
}

/** The first mistake that has to be corrected. */
export function mistakeIn(form: GiftForm, isNew: boolean): string | null {
  if ((readWhole(form.price) ?? 0) <= 0) return 'Price must be a positive number';
  if (!form.displayName) return 'Display name is required';
  if (!form.profileId) return 'Profile ID is required';
  if (isNew && !form.userId.trim()) return 'User ID is required';
  if (isNew && !form.videoUrl.trim()) return 'Video animation URL is required';
  return null;
}

export const giftBodyOf = (form: GiftForm): CustomizationGiftBody => ({
  name: form.displayName,
  displayName: form.displayName,
  profileId: form.profileId,
  coinCost: readWhole(form.price) ?? 0,
  isActive: form.isActive,
  // Leave out blank fields.
  userId: form.userId.trim() || undefined,
  iconUrl: form.iconUrl.trim() || undefined,
  animationAssetUrl: form.videoUrl.trim() || undefined,
  assetKey: form.assetKey.trim() || undefined,
});
