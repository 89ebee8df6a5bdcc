import { isPerformerFrame, resolvePerformerFrameAsset } from '@/features/cosmetics/performer-frames';
import { StaticFirstTile } from '@/features/cosmetics/static-first-tile';
import { getStaticThumbnail, isAnimationFile } from '@/lib/assets/cosmetic-poster';
import { resolveRideIcon } from '@/shared/ride-art';
import type { InventoryItem } from '@/shared/wire/store';
import { Avatar } from '@/ui/identity/avatar';
import { BubbleSample, CosmeticPicture } from '../parts/cosmetic-picture';
import type { WardrobeTab } from './tabs';

interface OwnPictureProps {
  item: InventoryItem;
  tab: WardrobeTab;
  height: number;
}

export function OwnPicture({ item, tab, height }: OwnPictureProps) {
  const { assetKey, asset, name, bubbleStyleId, previewUrl } = item;
  if (tab === 'bubbles') return <BubbleSample skin={bubbleStyleId || assetKey} />;
  if (tab === 'themes')
    return <CosmeticPicture item={{ ...item, category: 'profile_theme', posterUrl: null }} height={height} />;
  if (tab === 'frames') {
    const performerAsset = isPerformerFrame(item) && resolvePerformerFrameAsset(item);
    const key = performerAsset || asset?.id || assetKey;
    const hasStill = getStaticThumbnail(key, 'frame') || (previewUrl && !isAnimationFile(previewUrl));
    // A frame without a still picture is shown on an avatar.
    if (!hasStill) return <Avatar label={name} size={height * 0.6} frame={key} animated={false} />;
    return (
      <StaticFirstTile
        itemKey={key}
        category="frame"
        name={name}
        fallbackUrl={previewUrl}
        size={height}
        style={bare}
      />
    );
  }
  const isRide = tab === 'rides';
  return (
    <StaticFirstTile
      itemKey={isRide ? asset?.id || assetKey : bubbleStyleId || previewUrl || assetKey}
      category={isRide ? 'ride' : 'wave'}
      name={name}
      fallbackUrl={isRide ? (resolveRideIcon(assetKey) ?? previewUrl) : null}
      width={height * (isRide ? 1.25 : 0.86)}
      height={height * (isRide ? 0.94 : 0.86)}
      style={bare}
    />
  );
}

const bare = { backgroundColor: 'transparent', borderRadius: 0 } as const;
