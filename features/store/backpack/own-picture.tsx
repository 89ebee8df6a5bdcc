import { StyleSheet, View } from 'react-native';
import { isPerformerFrame, resolvePerformerFrameAsset } from '@/features/cosmetics/performer-frames';
import { StaticFirstTile } from '@/features/cosmetics/static-first-tile';
import { isPlainAsset } from '@/lib/assets';
import { getStaticThumbnail, isAnimationFile } from '@/lib/assets/cosmetic-poster';
import { resolveRideIcon } from '@/shared/ride-art';
import type { InventoryItem } from '@/shared/wire/store';
import { Avatar } from '@/ui/identity/avatar';
import { BubbleSample, bare, frameOfTheme } from '../parts/cosmetic-picture';
import type { WardrobeTab } from './tabs';

/** A still picture of an item in the backpack. */
export function OwnPicture({ item, tab }: { item: InventoryItem; tab: WardrobeTab }) {
  const { assetKey, asset, name, bubbleStyleId, previewUrl } = item;
  switch (tab) {
    case 'bubbles':
      return <BubbleSample skin={bubbleStyleId || assetKey} />;
    case 'themes':
      return (
        <StaticFirstTile
          itemKey={assetKey}
          category="theme"
          name={name}
          fallbackUrl={previewUrl || asset?.posterUrl || asset?.url}
          size={46}
          style={frameOfTheme}
        />
      );
    case 'waves':
      return (
        <StaticFirstTile
          itemKey={bubbleStyleId || previewUrl || assetKey}
          category="wave"
          name={name}
          size={44}
          style={bare}
        />
      );
    case 'rides':
      return (
        <StaticFirstTile
          itemKey={assetKey}
          category="ride"
          name={name}
          fallbackUrl={resolveRideIcon(assetKey) ?? previewUrl}
          width={52}
          height={38}
          style={bare}
        />
      );
    case 'frames':
      return <FramePicture item={item} />;
  }
}

function FramePicture({ item }: { item: InventoryItem }) {
  const { assetKey, asset, name, previewUrl } = item;
  const key = (isPerformerFrame(item) && resolvePerformerFrameAsset(item)) || asset?.id || assetKey;
  const isStill = !!previewUrl && !isAnimationFile(previewUrl) && isPlainAsset(previewUrl);
  if (isStill || getStaticThumbnail(key, 'frame'))
    return (
      <StaticFirstTile
        itemKey={key}
        category="frame"
        name={name}
        fallbackUrl={previewUrl}
        size={46}
        style={bare}
      />
    );
  return (
    <View style={styles.worn}>
      <Avatar label={name} size={30} frame={key} animated={false} />
    </View>
  );
}

const styles = StyleSheet.create({
  worn: { width: 46, height: 46, alignItems: 'center', justifyContent: 'center' },
});
