import { type DimensionValue, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useAppActive } from '@/lib/app-activity';
import { resolveAssetRef, useAssetRef } from '@/lib/assets';
import { isEncryptedAsset } from '@/lib/assets/manifest';
import { TorvImageView } from '@/modules/tavrio-torv';
import { resolveRideIcon, STORE_RIDE_ICON_MAP } from '@/shared/ride-art';
import type { AssetRecord } from '@/shared/wire/asset';
import { SafeImage } from '../identity/safe-image';
import { isEffectFormat } from './animation-format';
import { useMediaFile } from './use-media-file';

export interface AssetImageProps {
  /** What to show: an asset id, a cosmetic, a path or a URL. */
  uri?: string | null;
  width?: DimensionValue;
  height?: DimensionValue;
  /** Whether animated pictures may move. If false, still pictures are preferred. */
  animated?: boolean;
  resizeMode?: 'contain' | 'cover' | 'stretch';
  style?: StyleProp<ViewStyle>;
  pointerEvents?: 'none' | 'auto' | 'box-none' | 'box-only';
}

const CONTENT_FIT = { contain: 'contain', cover: 'cover', stretch: 'fill' } as const;
const RIDE_ANIMATION = /^rides\/(animations|svga)\//;

/** The still picture that represents an asset. */
function stillOf(asset: AssetRecord): string | null {
  if (!isEffectFormat(asset.format)) return asset.posterUrl;
  const icon =
    STORE_RIDE_ICON_MAP[asset.id] ??
    (RIDE_ANIMATION.test(asset.id) ? asset.id.replace(RIDE_ANIMATION, 'rides/icons/') : null);
  return resolveAssetRef(icon)?.url || asset.posterUrl;
}

/** The picture to show, as an asset with its URL. Null if there is only an animation. */
function pictureOf(asset: AssetRecord, animated: boolean): AssetRecord | null {
  const isEffect = isEffectFormat(asset.format);
  const still = isEffect || !animated ? stillOf(asset) : null;
  if (still) return { ...(resolveAssetRef(still) ?? asset), url: still };
  return isEffect ? null : asset;
}

/** The picture of an asset. It never starts a player, so lists may contain many. */
export function AssetImage({
  uri,
  width = '100%',
  height = '100%',
  animated = true,
  resizeMode = 'contain',
  style,
  pointerEvents = 'none',
}: AssetImageProps) {
  const isAppActive = useAppActive();
  const asset = useAssetRef(animated ? uri : (resolveRideIcon(uri) ?? uri));
  const picture = asset && pictureOf(asset, animated);
  const isEncrypted = picture !== null && isEncryptedAsset(picture);
  const file = useMediaFile(isEncrypted ? picture : null);

  if (!asset || picture?.url === '') return null;
  return (
    <View style={[{ width, height }, style]} pointerEvents={pointerEvents}>
      {picture && !isEncrypted ? (
        <SafeImage
          source={picture.url}
          fallback={null}
          style={StyleSheet.absoluteFill}
          contentFit={CONTENT_FIT[resizeMode]}
          // On phones, an animation that is kept in memory goes on after its view has gone.
          cachePolicy={picture.animated ? 'disk' : 'memory-disk'}
          recyclingKey={picture.url}
          autoplay={animated && isAppActive}
        />
      ) : null}
      {isEncrypted && file ? (
        <TorvImageView
          src={file}
          fallbackUri={stillOf(asset) || asset.url}
          resizeMode={resizeMode}
          style={StyleSheet.absoluteFill}
        />
      ) : null}
    </View>
  );
}
