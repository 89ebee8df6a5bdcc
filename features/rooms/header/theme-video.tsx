import { useVideoPlayer, VideoView } from 'expo-video';
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useAppActive } from '@/lib/app-activity';
import { ensureEffect, useAssetRef } from '@/lib/assets';
import type { AssetRecord } from '@/shared/wire/asset';

/** The local file of a theme's video, or null until it has been downloaded. */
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

/** Plays in a loop and without sound while the application is in the foreground. */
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
      // A texture is drawn with the other views, so the video can fade and lie below them on every phone.
      surfaceType="textureView"
      contentFit="cover"
      nativeControls={false}
      // Browsers keep a video's own size unless one is set.
      style={{ ...StyleSheet.absoluteFill, width: '100%', height: '100%' }}
    />
  );
}
