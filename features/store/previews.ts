// Creates the preview of an item before it is bought or equipped.

import type { CosmeticPreviewItem } from '@/features/cosmetics/cosmetic-preview-modal';
import { isPerformerFrame, resolvePerformerFrameAsset } from '@/features/cosmetics/performer-frames';
import type { PreviewedTheme } from '@/features/cosmetics/theme-preview-modal';
import { formatNumber } from '@/lib/formatters';
import {
  resolveRideAnim,
  resolveRideIcon,
  STORE_RIDE_ANIM_MAP,
  STORE_RIDE_ICON_MAP,
} from '@/shared/ride-art';
import type { CpRing } from '@/shared/wire/social';
import type { InventoryItem, StoreItem } from '@/shared/wire/store';

export interface Preview {
  item?: CosmeticPreviewItem;
  /** Set for themes, which fill the screen. */
  theme?: PreviewedTheme;
  /** How long the theme lasts. Null means forever. */
  days?: number | null;
}

const DAY_MS = 86_400_000;

/** The preview of an item on sale. */
export function previewOf(item: StoreItem, days: number | null): Preview | null {
  const { name, assetKey, asset, category, previewUrl, posterUrl, bubbleStyleId, file } = item;
  const shown = { title: name };
  const key = asset?.id || assetKey;
  switch (category) {
    case 'room_theme':
    case 'profile_theme':
      return { theme: { uri: file || previewUrl || assetKey, key: assetKey, name }, days };
    case 'frame':
      return { item: { ...shown, type: 'frame', assetUrl: key, iconUrl: posterUrl || previewUrl } };
    case 'entrance_animation': {
      const assetUrl = STORE_RIDE_ANIM_MAP[assetKey] ?? STORE_RIDE_ANIM_MAP[key] ?? key;
      const icon = STORE_RIDE_ICON_MAP[assetKey] ?? STORE_RIDE_ICON_MAP[key];
      return { item: { ...shown, type: 'ride', assetUrl, iconUrl: icon ?? (posterUrl || previewUrl) } };
    }
    case 'chat_bubble_skin':
      return { item: { ...shown, type: 'bubble', assetUrl: bubbleStyleId || assetKey } };
    case 'mic_theme':
      return { item: { ...shown, type: 'mic_wave', assetUrl: assetKey || previewUrl } };
    default:
      return null;
  }
}

export const previewOfRing = ({ name, animationAssetUrl, iconUrl, coinCost = 0 }: CpRing): Preview => ({
  item: {
    type: 'ring',
    title: name,
    assetUrl: animationAssetUrl || iconUrl || '',
    iconUrl,
    description: `Intimacy Gift Ring · ${formatNumber(coinCost)} SC`,
  },
});

/** The preview of an item that the user owns. */
export function previewOfOwn(item: InventoryItem, tab: string, now: number): Preview {
  const { name, assetKey, asset, previewUrl, file, trialEndsOn, bubbleStyleId } = item;
  const shown = { title: name };
  if (tab === 'themes') {
    const uri = file || previewUrl || asset?.posterUrl || asset?.url || assetKey;
    const days = trialEndsOn ? Math.max(1, Math.ceil((Date.parse(trialEndsOn) - now) / DAY_MS)) : null;
    return { theme: { uri, key: assetKey, name }, days };
  }
  if (tab === 'rides') {
    const assetUrl = resolveRideAnim(assetKey) ?? (previewUrl || assetKey);
    return { item: { ...shown, type: 'ride', assetUrl, iconUrl: resolveRideIcon(assetKey) } };
  }
  if (tab === 'waves') return { item: { ...shown, type: 'mic_wave', assetUrl: bubbleStyleId || assetKey } };
  if (tab === 'bubbles') return { item: { ...shown, type: 'bubble', assetUrl: bubbleStyleId || assetKey } };
  const assetUrl = isPerformerFrame(item) ? resolvePerformerFrameAsset(item) : asset?.id || assetKey;
  return { item: { ...shown, type: 'frame', assetUrl } };
}
