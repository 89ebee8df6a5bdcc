import { useVideoPlayer } from 'expo-video';
import { useEffect, useState } from 'react';
import { useAppActive } from '@/lib/app-activity';
import { ensureEffect, useAssetRef } from '@/lib/assets';
import type { AssetRecord } from '@/shared/wire/asset';
import { CoverVideo } from '@/ui/media/cover-video';
import { useActive } from '@/ui/use-active';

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

/** Plays in a loop and without sound. Rests while another screen or a game covers the room. */
export function ThemeVideo({ source }: { source: string }) {
  const isAppActive = useAppActive();
  const isSeen = useActive({ allowWithSheet: true });
  const player = useVideoPlayer(source, (created) => {
    created.loop = true;
    created.muted = true;
    // If one player doesn't mix, even a silent one, the sound of a gift pauses the video that the room watches.
    created.audioMixingMode = 'mixWithOthers';
  });
  useEffect(() => {
    if (isSeen) player.play();
    else player.pause();
  }, [isSeen, player]);
  if (!isAppActive) return null;
  return <CoverVideo player={player} />;
}
