import { Image, type ImageContentFit, type ImageStyle } from 'expo-image';
import type { StyleProp, ViewStyle } from 'react-native';
import { resolveAssetRef } from '@/lib/assets';
import { AssetImage } from '@/ui/media/asset-image';
import { type ArtSource, remoteAddress } from './art';

interface EventArtImageProps {
  source: ArtSource;
  style?: StyleProp<ViewStyle>;
  contentFit?: Extract<ImageContentFit, 'cover' | 'contain'>;
  /** Makes a picture its own background. */
  blurRadius?: number;
}

/** A campaign's picture, wherever it comes from. */
export function EventArtImage({ source, style, contentFit = 'cover', blurRadius }: EventArtImageProps) {
  const uri = remoteAddress(source);
  const asset = uri ? resolveAssetRef(uri) : null;
  if (uri && asset?.encrypted)
    return <AssetImage uri={uri} animated={false} resizeMode={contentFit} style={style} />;
  return (
    <Image
      source={uri ? { uri: asset?.url || uri } : source}
      recyclingKey={typeof source === 'object' ? source.uri : String(source)}
      contentFit={contentFit}
      blurRadius={blurRadius}
      cachePolicy="memory-disk"
      transition={150}
      style={style as StyleProp<ImageStyle>}
    />
  );
}
