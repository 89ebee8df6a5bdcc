// A still picture of a cosmetic on a card. It is never animated, because lists may show many of them.

import { memo, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useListedAsset } from '@/lib/assets';
import { isAnimationFile, useStaticThumbnail } from '@/lib/assets/cosmetic-poster';
import { isEncryptedAsset } from '@/lib/assets/manifest';
import { useBubbleStyle } from '@/ui/identity/chat-bubble';
import { SafeImage } from '@/ui/identity/safe-image';
import { AssetImage } from '@/ui/media/asset-image';
import { Pressable } from '@/ui/pressable';
import { MicWaveStoreThumb } from './mic-wave-store-thumb';
import { getProfileThemeImage, useProfileThemeAsset } from './profile-themes';
import { getBundledRideThumb } from './ride-thumbs';
import { RingFallbackIcon } from './ring-fallback-icon';
import { BubbleThumb } from './tile/bubble-thumb';
import { TypedPlaceholder } from './tile/typed-placeholder';

interface StaticFirstTileProps {
  itemKey: string;
  /** "frame", "ride", "theme", "wave", "badge", "bubble" or "ring". */
  category: string;
  name: string;
  /** Used if the item has no picture of its own. */
  fallbackUrl?: string | null;
  size?: number;
  width?: number;
  height?: number;
  style?: StyleProp<ViewStyle>;
  onPress?: () => void;
  accessibilityLabel?: string;
}

export const StaticFirstTile = memo(function StaticFirstTile(props: StaticFirstTileProps) {
  const { itemKey, category, name, size = 56, width = size, height = size, style, onPress } = props;
  const content = <TilePicture {...props} side={Math.min(width, height)} />;
  const box = [styles.tile, { width, height }, style];
  if (!onPress) return <View style={box}>{content}</View>;
  return (
    <Pressable
      accessibilityLabel={props.accessibilityLabel || name || `${category} preview`}
      onPress={onPress}
      pressedOpacity={0.8}
      style={box}
      testID={`tile-${itemKey}`}
    >
      {content}
    </Pressable>
  );
});

function TilePicture({
  itemKey,
  category,
  name,
  fallbackUrl,
  side,
}: StaticFirstTileProps & { side: number }): ReactNode {
  const still = fallbackUrl && !isAnimationFile(fallbackUrl) ? fallbackUrl : null;
  const isTheme = category === 'theme';
  const shipped = isTheme
    ? getProfileThemeImage(itemKey)
    : category === 'ride'
      ? getBundledRideThumb(itemKey)
      : null;
  const poster = useProfileThemeAsset(isTheme ? itemKey : null)?.posterUrl;
  const thumbnail = useStaticThumbnail(shipped || poster ? null : itemKey, category);
  const source = shipped ?? poster ?? thumbnail ?? still;
  const asset = useListedAsset(itemKey);

  // Encrypted pictures can't be shown from their URL.
  if (asset && asset.url === source && isEncryptedAsset(asset)) return <AssetImage uri={itemKey} />;
  return (
    <SafeImage
      source={source}
      fallback={<Substitute itemKey={itemKey} category={category} name={name} side={side} />}
      style={StyleSheet.absoluteFill}
      contentFit={isTheme ? 'cover' : 'contain'}
      cachePolicy="memory-disk"
    />
  );
}

type SubstituteProps = Pick<StaticFirstTileProps, 'itemKey' | 'category' | 'name'> & { side: number };

/** Shown as long as there is no picture. */
function Substitute({ itemKey, category, name, side }: SubstituteProps) {
  const skin = useBubbleStyle(category === 'bubble' ? itemKey : null);
  if (category === 'wave') return <MicWaveStoreThumb styleKey={itemKey} size={side} />;
  if (category === 'ring') return <RingFallbackIcon name={name} size={side} />;
  if (skin) return <BubbleThumb skin={skin} side={side} />;
  return <TypedPlaceholder category={category} size={side * 0.7} />;
}

const styles = StyleSheet.create({
  tile: {
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: 10,
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
});
