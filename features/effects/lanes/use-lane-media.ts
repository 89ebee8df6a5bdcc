import { useEffect, useState } from 'react';
import { customizationVideoUrl } from '@/features/gifts/gift-animation-overlay';
import { ensureAsset, ensureEffect, getCachedEffectUri } from '@/lib/assets';
import { isFilm, isRide } from '@/shared/effect-asset';
import type { EffectItem } from '../effects.store';

/** How long an effect waits for its file before it plays without one. */
const MEDIA_WAIT_MS = { gift: 5000, crown: 5000, ride: 10_000, rocket: 15_000 } as const;

/** The URI if it is cached, null if there is no file, undefined if it must be loaded first. */
function mediaAtHand({ kind, asset, gift }: EffectItem): string | null | undefined {
  if (gift?.category === 'customization') return customizationVideoUrl(gift.animationAssetUrl);
  const isPlayable = kind === 'ride' ? isRide : isFilm;
  return isPlayable(asset) ? (getCachedEffectUri(asset) ?? undefined) : null;
}

/** The file of the current effect: undefined while it loads, null if there is none or it takes too long. */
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
    // Animated WebP files are cached like images.
    const fetched = item.asset?.format === 'webp' ? ensureAsset(item.asset) : ensureEffect(item.asset);
    fetched.then(settle, () => settle(null));
    return () => {
      isAwaited = false;
      clearTimeout(timer);
    };
  }, [item]);

  return item && media?.itemId === item.id ? media.uri : undefined;
}
