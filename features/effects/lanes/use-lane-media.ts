import { useEffect, useState } from 'react';
import { customizationVideoUrl } from '@/features/gifts/gift-animation-overlay';
import { ensureEffect, getCachedEffectUri } from '@/lib/assets';
import type { AssetRecord } from '@/shared/wire/asset';
import type { EffectItem } from '../effects.store';

/** How long the effect waits for its file before it goes on without. */
const MEDIA_WAIT_MS = { gift: 5000, crown: 5000, ride: 10_000, rocket: 15_000 } as const;

const PLAYABLE_FORMATS = ['vap', 'video', 'svga', 'pag'];

const isPlayable = (asset: AssetRecord | null): asset is AssetRecord =>
  asset !== null && PLAYABLE_FORMATS.includes(asset.format);

/** The address if it is known at once, null if there is nothing to play, undefined if it must be fetched. */
function mediaAtHand({ asset, gift }: EffectItem): string | null | undefined {
  if (gift?.category === 'customization') return customizationVideoUrl(gift.animationAssetUrl);
  return isPlayable(asset) ? (getCachedEffectUri(asset) ?? undefined) : null;
}

/** The file of a playing effect: undefined while it is fetched, null when there is none or it takes too long. */
export function useLaneMedia(item: EffectItem | null): string | null | undefined {
  const [media, setMedia] = useState<{ itemId: string; uri: string | null }>();

  useEffect(() => {
    if (!item) return;
    let isAwaited = true;
    const settle = (uri: string | null) => {
      if (isAwaited) setMedia({ itemId: item.id, uri });
      isAwaited = false;
    };
    const atHand = mediaAtHand(item);
    if (atHand !== undefined) {
      settle(atHand);
      return;
    }
    const timer = setTimeout(() => settle(null), MEDIA_WAIT_MS[item.kind]);
    ensureEffect(item.asset).then(settle, () => settle(null));
    return () => {
      isAwaited = false;
      clearTimeout(timer);
    };
  }, [item]);

  return item && media?.itemId === item.id ? media.uri : undefined;
}
