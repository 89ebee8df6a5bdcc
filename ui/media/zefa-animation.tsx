import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useAssetRef } from '@/lib/assets';
import { isEncryptedAsset } from '@/lib/assets/manifest';
import type { AssetRecord } from '@/shared/wire/asset';
import { useIsCovered } from '../modal-window';
import { guessFormat, isEffectFormat } from './animation-format';
import { FormatPlayer, type PlayOptions } from './format-player';
import { FittedImage, stillPicture } from './still-picture';
import { useMediaFile } from './use-media-file';

export interface ZefaAnimationProps extends PlayOptions {
  /** What to play: an asset id, a cosmetic, a path or a URL. */
  assetId?: string | null;
  /** The asset itself, if the caller has it. */
  asset?: AssetRecord | null;
  /** A local file or a URL. */
  src?: string;
  format?: string;
  /** Shows the still picture while `isVisible` is false, or while an opaque modal covers a looping animation. */
  pauseOffScreen?: boolean;
  isVisible?: boolean;
  style?: StyleProp<ViewStyle>;
  pointerEvents?: 'none' | 'auto' | 'box-none' | 'box-only';
}

const PLAYERS_WITHOUT_POSTER = ['spine', 'ninepatch', 'sprite'];

/**
 * Plays any effect with the player for its format. Shows the still picture until the file has loaded. Callers
 * that may be rendered dozens of times must request an animation slot themselves.
 */
export function ZefaAnimation(props: ZefaAnimationProps) {
  const { assetId, asset, src, pauseOffScreen = true, isVisible = true, pointerEvents = 'none' } = props;
  const reference = assetId || src;
  const resolved = useAssetRef(reference?.startsWith('blob:') ? null : reference);
  const record = asset ?? resolved;
  const format = props.format ?? record?.format ?? guessFormat(reference) ?? 'webp';
  const file = useMediaFile(record, src, format);
  const isPlain = !isEffectFormat(format) && !(record && isEncryptedAsset(record));
  const source = file ?? (isPlain ? record?.url || src : null);

  const box = (content: ReactNode) => (
    <View style={[styles.box, props.style]} pointerEvents={pointerEvents}>
      {content}
    </View>
  );

  // An animation that doesn't loop must play on even if it is covered, because callers wait for its end.
  const isHidden = useIsCovered() && props.loop;
  if (pauseOffScreen && (!isVisible || isHidden))
    return box(record?.posterUrl ? <FittedImage uri={record.posterUrl} /> : null);

  const picture = PLAYERS_WITHOUT_POSTER.includes(format) ? null : stillPicture(record?.posterUrl);
  const poster = picture && <FittedImage uri={picture} />;
  if (!source) return poster && box(poster);
  return box(<FormatPlayer {...props} record={record} format={format} source={source} />);
}

const styles = StyleSheet.create({
  box: { overflow: 'hidden' },
});
