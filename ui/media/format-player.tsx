import { Image } from 'expo-image';
import { lazy, Suspense } from 'react';
import { StyleSheet } from 'react-native';
import { isEncryptedAsset } from '@/lib/assets/manifest';
import { TorvImageView } from '@/modules/tavrio-torv';
import type { AssetRecord } from '@/shared/wire/asset';
import { useRoomStore } from '@/store/room.store';
import type { CapInsets } from './nine-slice-image';
import { PlayerErrorBoundary } from './player-error-boundary';
import type { SpineSkeleton } from './spine-skeleton';
import type { SpriteFrame } from './sprite-renderer';
import { stillPicture } from './still-picture';

// Each player is loaded when an asset of its format is first shown.
const load = {
  vap: () => require('./vap-view') as typeof import('./vap-view'),
  pag: () => require('./pag-view') as typeof import('./pag-view'),
  svga: () => require('./svga-view') as typeof import('./svga-view'),
  spine: () => require('./spine-view') as typeof import('./spine-view'),
  ninepatch: () => require('./nine-slice-image') as typeof import('./nine-slice-image'),
  sprite: () => require('./sprite-renderer') as typeof import('./sprite-renderer'),
};
// The Lottie engine is so large that browsers load it separately.
const LottieView = lazy(async () => ({ default: (await import('./lottie-view')).LottieView }));

const fill = StyleSheet.absoluteFill;

/** Options for playing an animation. */
export interface PlayOptions {
  loop?: boolean;
  autoPlay?: boolean;
  /** Mutes videos. If undefined, they follow the room's speaker. */
  muted?: boolean;
  capInsets?: CapInsets;
  spriteFrame?: SpriteFrame;
  spineSkeleton?: SpineSkeleton;
  spineAtlasText?: string;
  onStart?: (event?: unknown) => void;
  /** Called at the end, unless the animation loops. */
  onComplete?: () => void;
  onError?: (payload: unknown) => void;
}

interface FormatPlayerProps extends PlayOptions {
  record: AssetRecord | null;
  format: string;
  /** The file or URL to play. */
  source: string;
}

/** Plays an asset with the player for its format. Fills its parent. */
export function FormatPlayer(props: FormatPlayerProps) {
  const { record, format, source, loop = false, autoPlay = true, onStart, onComplete, onError } = props;
  const isSpeakerMuted = useRoomStore((s) => s.isSpeakerMuted);
  const events = { onStart, onComplete: () => onComplete?.(), onError };
  const player = { style: fill, src: source, fallbackUri: stillPicture(record?.posterUrl), loop, ...events };

  switch (format) {
    case 'vap':
    case 'video': {
      const { VapView } = load.vap();
      return <VapView {...player} opaque={format === 'video'} muted={props.muted ?? isSpeakerMuted} />;
    }
    case 'pag': {
      const { PagView } = load.pag();
      return <PagView {...player} autoPlay={autoPlay} />;
    }
    case 'svga': {
      const { SvgaView } = load.svga();
      return <SvgaView {...player} autoPlay={autoPlay} clearsAfterStop={!loop} />;
    }
    case 'lottie':
      return (
        <PlayerErrorBoundary crashText="LottieView render crash" onError={onError}>
          <Suspense>
            <LottieView style={fill} source={source} loop={loop} autoPlay={autoPlay} {...events} />
          </Suspense>
        </PlayerErrorBoundary>
      );
    case 'spine': {
      const { spineSkeleton, spineAtlasText } = props;
      if (!spineSkeleton || !spineAtlasText) return null;
      const { SpineView } = load.spine();
      const figure = { skeletonJson: spineSkeleton, atlasText: spineAtlasText, imageUri: source };
      return <SpineView {...figure} style={fill} loop={loop} onComplete={onComplete} />;
    }
    case 'ninepatch': {
      const { NineSliceImage } = load.ninepatch();
      const size = { width: record?.width || 100, height: record?.height || 100 };
      return <NineSliceImage {...size} src={source} capInsets={props.capInsets} />;
    }
    case 'sprite': {
      if (!props.spriteFrame) return null;
      const { SpriteRenderer } = load.sprite();
      const size = { width: record?.width, height: record?.height };
      return <SpriteRenderer {...size} atlasUri={source} frame={props.spriteFrame} />;
    }
  }
  const picture = { style: fill, onLoad: onStart, onError };
  return record && isEncryptedAsset(record) ? (
    <TorvImageView {...picture} src={source} fallbackUri={record.posterUrl || record.url} />
  ) : (
    <Image {...picture} source={source} contentFit="contain" />
  );
}
