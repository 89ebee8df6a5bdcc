import type { ImageContentFit, ImageStyle } from 'expo-image';
import type { StyleProp, ViewStyle } from 'react-native';
import { resolveAssetRef } from '@/lib/assets';
import { SafeImage } from '@/ui/identity/safe-image';
import { AssetImage } from '@/ui/media/asset-image';
import { type ArtSource, remoteAddress } from './art';

interface EventArtImageProps {
  source: ArtSource;
  style?: StyleProp<ViewStyle>;
  contentFit?: Extract<ImageContentFit, 'cover' | 'contain'>;
  /** Blurs the image, to use it as a background. Encrypted images can't be blurred, and are left out. */
  blurRadius?: number;
}

/** Shows an image of a campaign, whether it is our own or a remote one. */
export function EventArtImage({ source, style, contentFit = 'cover', blurRadius }: EventArtImageProps) {
  const uri = remoteAddress(source);
  const asset = uri ? resolveAssetRef(uri) : null;
  if (uri && asset?.encrypted)
    return blurRadius ? null : (
      <AssetImage uri={uri} animated={false} resizeMode={contentFit} style={style} />
    );
  return (
    <SafeImage
      fallback={null}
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
