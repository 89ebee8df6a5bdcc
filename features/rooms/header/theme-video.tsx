import { useVideoPlayer, VideoView } from 'expo-video';
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useAppActive } from '@/lib/app-activity';
import { ensureEffect, useAssetRef } from '@/lib/assets';
import type { AssetRecord } from '@/shared/wire/asset';

/** The file of a theme's video on this phone, once it is there. */
export function useThemeVideoFile(assetId?: string | null): string | null {
  const asset = useAssetRef(assetId);
  const [loaded, setLoaded] = useState<{ asset: AssetRecord; file: string } | null>(null);
  useEffect(() => {
    if (!asset) return;
    let isCurrent = true;
    ensureEffect(asset).then(
      (file) => {
        if (isCurrent && file) setLoaded({ asset, file });
      },
      () => {},
    );
    return () => {
      isCurrent = false;
    };
  }, [asset]);
  return asset && loaded?.asset === asset ? loaded.file : null;
}

/** Plays without sound, over and over, while the application can be seen. */
export function ThemeVideo({ source }: { source: string }) {
  const isAppActive = useAppActive();
  const player = useVideoPlayer(source, (created) => {
    created.loop = true;
    created.muted = true;
  });
  useEffect(() => {
    if (isAppActive) player.play();
    else player.pause();
  }, [isAppActive, player]);
  if (!isAppActive) return null;
  return (
    <VideoView
      player={player}
      // Drawn with the other views, so that it fades and lies below them on every phone.
      surfaceType="textureView"
      contentFit="cover"
      nativeControls={false}
      // A browser's video keeps its own size unless it is told.
      style={{ ...StyleSheet.absoluteFill, width: '100%', height: '100%' }}
    />
  );
}
